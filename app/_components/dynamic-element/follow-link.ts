import { readOutsideAddress } from '@/_core/http/address'

/**
 * Follows the links of a page within the app: to a place on the page itself, or to a screen by the
 * address that it has in the web client, such as "/demo/be/en/news".
 */
export function followLink(event: MouseEvent) {
  const link = (event.target as Element).closest('a[href]')
  const address = link?.getAttribute('href') ?? ''
  // Those that begin with "#/" are the app's own.
  if (!link || event.defaultPrevented || /^#\//.test(address) || readOutsideAddress(address)) return

  event.preventDefault()
  if (address.startsWith('#')) showPlace(event.currentTarget as Element, address.slice(1))
  else location.hash = `/${address.replace(/^\/+/, '')}`
}

/** The names of places were made the page's own when it was cleaned. */
function showPlace(page: Element, name: string) {
  const place = CSS.escape(`user-content-${name}`)
  page.querySelector(`#${place}, [name="${place}"]`)?.scrollIntoView({ behavior: 'smooth' })
}
