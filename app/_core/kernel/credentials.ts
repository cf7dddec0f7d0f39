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
/** The URL of the new-password screen ends in the token that allows the reset. */
const resetToken = /(\/create\/)[0-9a-z]{8}(?:-[0-9a-z]{4}){3}-[0-9a-z]{12}/gi
/**
 * Identity providers redirect to `/authentication` with personal data, such as a name and an email address,
 * in the query.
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
  // Dates, URLs and other objects that define their own JSON form.
  if ('toJSON' in value && typeof value.toJSON === 'function') return clean(value.toJSON(), parents)

  const path = new Set(parents).add(value)
  if (Array.isArray(value)) return value.map((item) => clean(item, path))
  return Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => !secretNames.has(name.toLowerCase()))
      .map(([name, field]) => [name, clean(field, path)]),
  )
}
