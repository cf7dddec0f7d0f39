import { router } from './router'

/** Opens a URL within the app, such as "/demo/be/en/news", and replaces the current history entry. */
export function openAddress(address: string) {
  router.urlService.url(address, true)
  // Report the new URL to the router, because browsers fire no `hashchange` event if a script has replaced
  // the URL.
  window.dispatchEvent(new HashChangeEvent('hashchange'))
}

/** Redirects a URL without a screen to the nearest parent URL that has one. */
export function openNearestAddress() {
  const { urlService } = router
  const [, path = '', rest = ''] = /^([^?#]*)(.*)$/s.exec(urlService.url())!
  const segments = path.split('/')
  // Stop at the URL of a hub with its country and language, because that always has a screen.
  do segments.pop()
  while (segments.length > 4 && !hasScreenAt(segments.join('/')))
  openAddress(segments.join('/') + rest)
}

const hasScreenAt = (path: string) => router.urlService.match({ path })?.rule.type === 'STATE'
