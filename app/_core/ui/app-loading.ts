import { service } from '../kernel/service'
import { Layers } from './layers'

/** The one overlay that keeps the user from acting while the app works. */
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
