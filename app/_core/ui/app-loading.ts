import { service } from '../kernel/service'
import { Layers } from './layers'

/** The loading overlay, which blocks the screen while the app is working. */
export const AppLoading = service('AppLoading', () => {
  let close: (() => void) | undefined

  return {
    show() {
      close ??= Layers().open({ kind: 'loading' })
    },
    hide() {
      close?.()
      close = undefined
    },
  }
})
