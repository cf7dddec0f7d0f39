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
