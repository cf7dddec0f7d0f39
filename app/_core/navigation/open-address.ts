import { router } from './router'

/** Leads to an address within the app, such as "/demo/be/en/news", in place of the current one. */
export function openAddress(address: string) {
  router.urlService.url(address, true)
  // Browsers tell only of the addresses that they changed themselves.
  window.dispatchEvent(new HashChangeEvent('hashchange'))
}

/** Leads an address without a screen to the nearest one above it; in the end to the first of all. */
export function openNearestAddress() {
  const { urlService } = router
  const [, path = '', rest = ''] = /^([^?#]*)(.*)$/s.exec(urlService.url())!
  const segments = path.split('/')
  // The hub, its country and its language have a screen in any case.
  do segments.pop()
  while (segments.length > 4 && !hasScreenAt(segments.join('/')))
  openAddress(segments.join('/') + rest)
}

const hasScreenAt = (path: string) => router.urlService.match({ path })?.rule.type === 'STATE'
