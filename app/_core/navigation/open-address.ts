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
  // "/programs" is "/programs/", as "/news/" is "/news".
  if (lacksOnlySlash(path)) return openAddress(`${path}/${rest}`)

  const segments = path.split('/')
  // The hub, its country and its language have a screen in any case.
  do segments.pop()
  while (segments.length > 4 && !hasScreenAt(segments.join('/')))
  openAddress(segments.join('/') + rest)
}

/** Not where a value would have to follow it, as the slug in "/course/". */
function lacksOnlySlash(path: string) {
  const found = router.urlService.match({ path: `${path}/` })
  return found?.rule.type === 'STATE' && !Object.values(found.match).includes('')
}

const hasScreenAt = (path: string) => router.urlService.match({ path })?.rule.type === 'STATE'
