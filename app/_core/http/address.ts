/**
 * Whether a URL belongs to the service with the base URL `base`. Only compares whole path segments, so a URL
 * that begins with "/v10" does not belong to "/v1".
 */
export function isOnService(address: string, base: string): boolean {
  const root = base.replace(/\/$/, '')
  return address.startsWith(root) && /^($|[/?#])/.test(address.slice(root.length))
}

/** Joins parts to a URL, with exactly one "/" between them. Ignores empty parts. */
export function joinAddress(...parts: (string | number | undefined)[]): string {
  return parts
    .map((part) => String(part ?? ''))
    .filter(Boolean)
    .map((part, index) => (index === 0 ? part.replace(/\/+$/, '') : part.replace(/^\/+|\/+$/g, '')))
    .join('/')
}

/**
 * An origin that doesn't exist. It is needed to parse relative URLs, and shows afterwards that a URL was
 * relative.
 */
const app = 'https://app.invalid'

/**
 * Parses a URL that leads out of the app, such as "https://example.org" or "//example.org". Returns undefined
 * for URLs within the app, such as "/news", and for invalid ones.
 */
export function readOutsideAddress(text: string): URL | undefined {
  try {
    const address = new URL(text, app)
    return address.origin === app ? undefined : address
  } catch {
    return undefined
  }
}

const linkSchemes = ['http:', 'https:', 'mailto:', 'tel:']

/**
 * Returns a link that is safe to show, or undefined if its scheme isn't allowed. Links from services may
 * contain schemes such as "javascript:", which run code or open other apps.
 */
export function safeLink(text = ''): string | undefined {
  const address = readOutsideAddress(text)
  return address && linkSchemes.includes(address.protocol) ? address.href : undefined
}

/**
 * Returns a URL if it begins with "http:" or "https:", and undefined otherwise. Use this for URLs that the
 * app opens or loads without a tap on a link.
 */
export function webAddress(text: string): string | undefined {
  const address = safeLink(text)
  return address?.startsWith('http') ? address : undefined
}
