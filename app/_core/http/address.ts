/** Whether an address lies on a service: it begins with the base, and the base ends at a whole segment. */
export function isOnService(address: string, base: string): boolean {
  const root = base.replace(/\/$/, '')
  return address.startsWith(root) && /^($|[/?#])/.test(address.slice(root.length))
}

/** Joins the parts of an address with exactly one "/". Empty parts add nothing. */
export function joinAddress(...parts: (string | number | undefined)[]): string {
  return parts
    .map((part) => String(part ?? ''))
    .filter(Boolean)
    .map((part, index) => (index === 0 ? part.replace(/\/+$/, '') : part.replace(/^\/+|\/+$/g, '')))
    .join('/')
}

/** In place of the app, where an address within it is read. */
const app = 'https://app.invalid'

/** Reads an address that leads out of the app, as browsers do: "//example.org" is one, "/news" is none. */
export function readOutsideAddress(text: string): URL | undefined {
  try {
    const address = new URL(text, app)
    return address.origin === app ? undefined : address
  } catch {
    return undefined
  }
}

const linkSchemes = ['http:', 'https:', 'mailto:', 'tel:']

/** What a record of a service may have as a link: any other scheme would run code, or open other apps. */
export function safeLink(text = ''): string | undefined {
  const address = readOutsideAddress(text)
  return address && linkSchemes.includes(address.protocol) ? address.href : undefined
}

/** The same for what the app opens or loads by itself: only an address on the web. */
export function webAddress(text: string): string | undefined {
  const address = safeLink(text)
  return address?.startsWith('http') ? address : undefined
}
