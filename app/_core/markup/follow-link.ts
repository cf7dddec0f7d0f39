import { readOutsideAddress } from '../http/address'
import { prefixName } from './element-name'

const linkAt = ({ target }: Event) =>
  (target as Element).closest<HTMLAnchorElement>('a[href], area[href]')

/**
 * Handles taps on links that stay within the app. They lead to an anchor in the same text, or to a
 * screen by its URL in the web client, such as "/demo/be/en/news".
 */
export function followLink(event: MouseEvent) {
  const link = linkAt(event)
  const address = link?.getAttribute('href') ?? ''
  // The browser itself handles URLs that begin with "#/": they are the app's own.
  if (!link || event.defaultPrevented || address.startsWith('#/') || readOutsideAddress(address)) {
    return
  }
  event.preventDefault()
  if (address.startsWith('#')) scrollToAnchor(event.currentTarget as HTMLElement, address.slice(1))
  else if (address) openScreen(address)
}

/** Returns whether the tapped link replaces the current screen with another one. */
export function opensScreen(event: MouseEvent) {
  const link = linkAt(event)
  const address = link?.getAttribute('href')
  if (!address || link!.target) return false
  return /^(?!#)|^#\//.test(address) && !readOutsideAddress(address)
}

/**
 * Scrolls to an anchor, and returns whether the page has it. Looks for its name with and without the
 * prefix "user-content-", because names in markup have this prefix and names in widgets don't.
 */
export function scrollToAnchor(page: HTMLElement, name: string) {
  const places = [prefixName(name), name].map((place) => {
    const text = CSS.escape(place)
    return `[id="${text}"], [name="${text}"]`
  })
  const place = page.querySelector(places.join())
  // Lay out the whole page first: the browser only estimates the height of parts outside the viewport.
  if (place) page.style.setProperty('--far-parts', 'visible')
  place?.scrollIntoView({ behavior: 'smooth' })
  return Boolean(place)
}

/** Opens a screen by its URL. A URL without a leading "/" is relative to the current screen. */
function openScreen(address: string) {
  const { pathname, search, hash } = new URL(
    address,
    `https://app.invalid${location.hash.slice(1)}`,
  )
  location.hash = pathname + search + hash
}
