const fields = ['access_token', 'refresh_token', 'createToken', 'code', 'inviteCode', 'sharedKey']
const headers = ['Authorization', 'X-Orvn-Invite-Code', 'X-Oauth-Key', 'X-Orvn-Reference']
const secretNames = new Set([...fields, ...headers].map((name) => name.toLowerCase()))

/**
 * Matches secret parameters in a URL, such as "access_token=...", even if that URL is itself an encoded
 * parameter of another URL. If the URL is part of a JSON text, the match ends before the closing quotation
 * mark.
 */
const secretParameter = new RegExp(
  `(^|[?&#;]|%3F|%26|%23)(${fields.join('|')})(=|%3D)(?:(?!%26|%23)[^&#"\\s])*`,
  'gi',
)
/** Matches the secret token in the URL of the screen on which users set a new password. */
const resetToken = /(\/create\/)[0-9a-z]{8}(?:-[0-9a-z]{4}){3}-[0-9a-z]{12}/gi
/**
 * Matches the query of the URL `/authentication`, to which external sign-in services redirect. The query
 * contains personal data, such as the user's name and email address.
 */
const signInQuery = /(\/authentication(?:\/[^?#"\s]*)?)\?[^#"\s]*/g

/**
 * Returns a copy of a string or an object without tokens, codes and similar secrets. Use it for everything
 * that is logged, reported, counted or stored. In a URL, the value of a secret parameter is removed. In an
 * object, the whole field is.
 */
export function withoutCredentials<T>(value: T): T {
  return clean(value, new Set()) as T
}

function clean(value: unknown, parents: Set<object>): unknown {
  if (typeof value === 'string') {
    return value
      .replace(secretParameter, '$1$2$3')
      .replace(resetToken, '$1')
      .replace(signInQuery, '$1')
  }
  if (typeof value !== 'object' || value === null) return value
  if (parents.has(value)) return undefined
  // Convert dates, URLs and other objects with a `toJSON` method to their JSON form first.
  if ('toJSON' in value && typeof value.toJSON === 'function') return clean(value.toJSON(), parents)

  const path = new Set(parents).add(value)
  if (Array.isArray(value)) return value.map((item) => clean(item, path))
  return Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => !secretNames.has(name.toLowerCase()))
      .map(([name, field]) => [name, clean(field, path)]),
  )
}
