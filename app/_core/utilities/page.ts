import { pageStorage } from '../kernel/storage'
import { Authentication } from '../session/authentication'

/** Returns a value from the browser's session storage, or null if there is none under this key. */
export const sessionStorageGet = (key: string): unknown =>
  JSON.parse(pageStorage.getItem(key) || 'null')

export const sessionStorageSet = (key: string, value: unknown) =>
  pageStorage.setItem(key, JSON.stringify(value ?? null))

/**
 * Replaces the access token in a URL with the current one. Does not check to which host the URL leads, so use
 * `withToken` for URLs that others have written.
 */
export const replaceAccessTokenFromUrl = (text: string) =>
  text.replace(/access_token=[a-z0-9-]+/, () => `access_token=${Authentication().getToken() ?? ''}`)

/**
 * Copies a text with the browser's own command. Prefer `AppClipboard`, which uses the phone's plug-in and
 * returns whether it worked.
 */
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

/** Returns the width of a text in CSS pixels. */
export function calculateTextWidth(
  text: string,
  font = '14px "Helvetica Neue", Helvetica, Arial, sans-serif',
) {
  surface ??= document.createElement('canvas').getContext('2d')!
  surface.font = font
  return surface.measureText(text).width
}
