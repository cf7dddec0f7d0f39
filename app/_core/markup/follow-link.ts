import { readOutsideAddress } from '../http/address'
import { writtenName } from './element-name'

const linkAt = ({ target }: Event) =>
  (target as Element).closest<HTMLAnchorElement>('a[href], area[href]')

/**
 * Follows the links of a text within the app: to a place in the text itself, or to a screen by the
 * address that it has in the web client, such as "/demo/be/en/news".
 */
export function followLink(event: MouseEvent) {
  const link = linkAt(event)
  const address = link?.getAttribute('href') ?? ''
  // Those that begin with "#/" are the app's own.
  if (!link || event.defaultPrevented || address.startsWith('#/') || readOutsideAddress(address)) {
    return
  }
  event.preventDefault()
  if (address.startsWith('#')) showPlace(event.currentTarget as HTMLElement, address.slice(1))
  else if (address) openScreen(address)
}

/** Whether a tap is on a link that opens a screen in place of the one that is shown. */
export function leadsToScreen(event: MouseEvent) {
  const link = linkAt(event)
  const address = link?.getAttribute('href')
  if (!address || link!.target) return false
  return /^(?!#)|^#\//.test(address) && !readOutsideAddress(address)
}

/**
 * Tells whether the page has the place. The names of those in the markup were made its own; those in
 * widgets are as they are.
 */
export function showPlace(page: HTMLElement, name: string) {
  const places = [writtenName(name), name].map((place) => {
    const text = CSS.escape(place)
    return `[id="${text}"], [name="${text}"]`
  })
  const place = page.querySelector(places.join())
  // Of what is not laid out yet, the browser only guesses how high it is.
  if (place) page.style.setProperty('--far-parts', 'visible')
  place?.scrollIntoView({ behavior: 'smooth' })
  return Boolean(place)
}

/** An address without a "/" in front goes on from that of the screen. */
function openScreen(address: string) {
  const { pathname, search, hash } = new URL(
    address,
    `https://app.invalid${location.hash.slice(1)}`,
  )
  location.hash = pathname + search + hash
}
