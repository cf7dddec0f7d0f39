/**
 * The type "PagePath" of addresses. A path may have several levels, which stand in the address as they
 * are: "wiki/night-shift". A "?" or "#" in it is encoded: what follows one could sign somebody in.
 */
export const PagePath = {
  pattern: /.*?/,
  is: (value: unknown) => typeof value === 'string',
  encode: (path: unknown) => String(path).split('/').map(encodeURIComponent).join('/'),
  decode: (value: unknown) => (typeof value === 'number' ? String(value) : value),
  equals: (one: unknown, other: unknown) => one === other,
}
