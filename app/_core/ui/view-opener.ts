import { prefetch } from '../kernel/prefetch'
import type { LoadView } from '../navigation/router'
import { Dismissed } from './dismissed'
import { type LayerOptions, Layers } from './layers'

export interface ViewOptions extends Pick<
  LayerOptions,
  'focusFirstInput' | 'hardwareBackButtonClose'
> {
  backdropClickToClose?: boolean
}

/**
 * Makes functions that open and close a view over the screens, any number of times. The promise of `open`
 * never settles if the view is closed without `confirm` or `cancel`, such as with the back key.
 */
export function createViewOpener<Result>(load: LoadView) {
  prefetch(load)
  let close: (() => void) | undefined
  let outcome: { resolve(result: Result): void; reject(reason: Dismissed): void } | undefined

  return {
    open(options: Omit<LayerOptions, 'load' | 'dismiss' | 'onError'>) {
      // Close the view if it is still open from an earlier call of `open`. Otherwise it could never be
      // closed, because `close` only refers to the latest one.
      close?.()
      return new Promise<Result>((resolve, reject) => {
        outcome = { resolve, reject }
        close = Layers().open({ ...options, load, dismiss: () => close?.(), onError: reject })
      })
    },
    confirm(result: Result) {
      close?.()
      outcome?.resolve(result)
    },
    cancel(data?: unknown) {
      close?.()
      outcome?.reject(new Dismissed(data))
    },
    /** Whether the view has ever been opened. Remains true after it closes. */
    isOpened: () => close !== undefined,
  }
}
