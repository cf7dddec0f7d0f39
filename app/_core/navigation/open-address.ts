import { router } from './router'

/** Leads to an address within the app, such as "/demo/be/en/news", in place of the current one. */
export function openAddress(address: string) {
  router.urlService.url(address, true)
  // Browsers tell only of the addresses that they changed themselves.
  window.dispatchEvent(new HashChangeEvent('hashchange'))
}
