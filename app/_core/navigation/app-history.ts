import type { RawParams, Transition } from '@uirouter/core'
import { service } from '../kernel/service'
import { router } from './router'

/** How the next screen enters the view history. */
export interface NextViewOptions {
  /** Nothing lies behind it any more. */
  historyRoot?: boolean
}

/** The view history: the screens that the browser's back and forward keys walk. */
export const AppHistory = service('AppHistory', () => {
  let addresses: string[] = []
  let shown = -1
  let nextView: NextViewOptions = {}

  router.transitionService.onSuccess({}, (change) => {
    const address = router.urlService.url()
    const step = stepByKey(change, address)
    if (nextView.historyRoot) {
      addresses = [address]
      shown = 0
    } else if (step) {
      shown += step
    } else {
      if (change.options().location !== 'replace') shown++
      addresses = [...addresses.slice(0, Math.max(shown, 0)), address]
      shown = addresses.length - 1
    }
    nextView = {}
  })

  /** -1 or 1 when the browser's back or forward key led here, else 0. */
  function stepByKey(change: Transition, address: string) {
    if (change.options().source !== 'url') return 0
    if (addresses[shown - 1] === address) return -1
    return addresses[shown + 1] === address ? 1 : 0
  }

  return {
    /** Walks the history; where it has no such view, opens the named screen instead. */
    goBack(count: number, name?: string, params?: RawParams) {
      if (name && count !== 0 && addresses[shown + Math.sign(count)] === undefined) {
        return router.stateService.go(name, params)
      }
      // 0 would load the page anew.
      if (count !== 0) history.go(count)
    },
    nextViewOptions: (options: NextViewOptions) => (nextView = { ...nextView, ...options }),
  }
})
