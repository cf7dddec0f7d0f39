import { fetchLater } from '../navigation/fetch-later'
import type { LoadView } from '../navigation/router'
import { Dismissed } from './dismissed'
import { type LayerOptions, Layers } from './layers'

/**
 * Opens one view over the screens as often as needed. What the user leaves by the back key or by a
 * tap beside it has no outcome: its promise stays pending.
 */
export function createViewOpener<Result>(load: LoadView) {
  fetchLater(load)
  let close: (() => void) | undefined
  let resolve: (result: Result) => void
  let reject: (reason: Dismissed) => void

  return {
    open(options: Omit<LayerOptions, 'load' | 'leave'>) {
      // From here on, nobody could close an earlier one.
      close?.()
      close = Layers().open({ ...options, load, leave: () => close?.() })
      return new Promise<Result>((...outcomes) => ([resolve, reject] = outcomes))
    },
    confirm(result: Result) {
      close?.()
      resolve?.(result)
    },
    cancel(data?: unknown) {
      close?.()
      reject?.(new Dismissed(data))
    },
    /** Stays true once it has been opened. */
    isOpened: () => close !== undefined,
  }
}
