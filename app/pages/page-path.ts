/**
 * The parameter type "PagePath" for URLs. A path may have several levels, and its slashes are not encoded:
 * "wiki/night-shift". A "?" or "#" is encoded, because the app could read a session token from the text after
 * it.
 */
export const PagePath = {
  pattern: /.*?/,
  is: (value: unknown) => typeof value === 'string',
  encode: (path: unknown) => String(path).split('/').map(encodeURIComponent).join('/'),
  decode: (value: unknown) => (typeof value === 'number' ? String(value) : value),
  equals: (one: unknown, other: unknown) => one === other,
}
