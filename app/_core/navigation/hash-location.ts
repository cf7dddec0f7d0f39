import { BrowserLocationConfig, HashLocationService, type UIRouter } from '@uirouter/core'

/** The part of the page's address behind "#". */
class HashLocation extends HashLocationService {
  /** The router's own adds a history entry in any case, so that Back would lead into redirects. */
  override _set(state: unknown, title: string, url: string, replace: boolean) {
    if (replace) history.replaceState(history.state, '', `#${url}`)
    else super._set(state, title, url, replace)
  }
}

export function useHashLocation(router: UIRouter) {
  router.locationService = new HashLocation(router)
  router.locationConfig = new BrowserLocationConfig(router, false)
}
