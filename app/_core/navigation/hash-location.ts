import { BrowserLocationConfig, HashLocationService, type UIRouter } from '@uirouter/core'

/** Reads and writes the part of the page's URL after "#". */
class HashLocation extends HashLocationService {
  /**
   * Overrides the method that changes the URL. The original adds a history entry even if `replace` is true,
   * so the back key would lead to URLs that only redirect.
   */
  override _set(state: unknown, title: string, url: string, replace: boolean) {
    if (replace) history.replaceState(history.state, '', `#${url}`)
    else super._set(state, title, url, replace)
  }
}

export function useHashLocation(router: UIRouter) {
  router.locationService = new HashLocation(router)
  router.locationConfig = new BrowserLocationConfig(router, false)
}
