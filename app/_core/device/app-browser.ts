import { webAddress } from '../http/address'
import { service } from '../kernel/service'

export const AppBrowser = service('AppBrowser', () => ({
  /**
   * Opens a page of the web, and nothing else, beside the app. The phone shell has no browser of its
   * own: it hands either target to that of the system.
   */
  open(address: string, target: '_blank' | '_system' = '_blank', options?: string) {
    const page = webAddress(address)
    const handle = page ? window.open(page, target, options) : null
    if (handle) handle.opener = null
    return handle
  },
}))
