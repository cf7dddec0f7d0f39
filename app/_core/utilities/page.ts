import { pageStorage } from '../kernel/storage'
import { Authentication } from '../session/authentication'

/** Null where nothing is kept. */
export const sessionStorageGet = (key: string): unknown =>
  JSON.parse(pageStorage.getItem(key) || 'null')

export const sessionStorageSet = (key: string, value: unknown) =>
  pageStorage.setItem(key, JSON.stringify(value ?? null))

/** It does not look where the address leads: for one that others have written, take `withToken`. */
export const replaceAccessTokenFromUrl = (text: string) =>
  text.replace(/access_token=[a-z0-9-]+/, () => `access_token=${Authentication().getToken() ?? ''}`)

/** Without the phone's plug-in, and without telling whether it has worked: `AppClipboard` does both. */
export function copyToClipboard(text: string) {
  const holder = Object.assign(document.createElement('pre'), { textContent: text })
  document.body.append(holder)
  try {
    getSelection()?.selectAllChildren(holder)
    document.execCommand('copy')
  } finally {
    getSelection()?.removeAllRanges()
    holder.remove()
  }
}

let surface: CanvasRenderingContext2D | undefined

/** In the pixels of stylesheets. */
export function calculateTextWidth(
  text: string,
  font = '14px "Helvetica Neue", Helvetica, Arial, sans-serif',
) {
  surface ??= document.createElement('canvas').getContext('2d')!
  surface.font = font
  return surface.measureText(text).width
}
