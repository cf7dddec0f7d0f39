const fields = ['access_token', 'refresh_token', 'createToken', 'code', 'inviteCode', 'sharedKey']
const headers = ['Authorization', 'X-Orvn-Invite-Code', 'X-Oauth-Key', 'X-Orvn-Reference']
const secretNames = new Set([...fields, ...headers].map((name) => name.toLowerCase()))

/**
 * Matches "access_token=..." in a query or fragment, also in a URL that is itself an encoded parameter. In
 * JSON text, the value ends at the quotation mark.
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
 * Returns a copy without tokens and codes. Use it for everything that is logged, reported, counted or stored.
 * Texts keep the parameter's name and lose its value; records lose the whole field.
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
