import { fetchLater } from '../kernel/fetch-later'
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
 * Opens one view over the screens as often as needed. What the user leaves by the back key or by a
 * tap beside it has no outcome: its promise stays pending.
 */
export function createViewOpener<Result>(load: LoadView) {
  fetchLater(load)
  let close: (() => void) | undefined
  let outcome: { resolve(result: Result): void; reject(reason: Dismissed): void } | undefined

  return {
    open(options: Omit<LayerOptions, 'load' | 'leave' | 'fail'>) {
      // From here on, nobody could close an earlier one.
      close?.()
      return new Promise<Result>((resolve, reject) => {
        outcome = { resolve, reject }
        close = Layers().open({ ...options, load, leave: () => close?.(), fail: reject })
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
    /** Stays true once it has been opened. */
    isOpened: () => close !== undefined,
  }
}
