import { webAddress } from '../http/address'
import { service } from '../kernel/service'

export const AppBrowser = service('AppBrowser', () => ({
  /**
   * Opens a web page outside the app. Returns null if the URL is not that of a web page. In the native shell,
   * both values of `target` open the system's browser.
   */
  open(address: string, target: '_blank' | '_system' = '_blank', options?: string) {
    const page = webAddress(address)
    const handle = page ? window.open(page, target, options) : null
    if (handle) handle.opener = null
    return handle
  },
}))
