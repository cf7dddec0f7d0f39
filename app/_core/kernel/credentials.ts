const fields = ['access_token', 'refresh_token', 'createToken', 'code', 'inviteCode', 'sharedKey']
const headers = ['Authorization', 'X-Orvn-Invite-Code', 'X-Oauth-Key', 'X-Orvn-Reference']
const secretNames = new Set([...fields, ...headers].map((name) => name.toLowerCase()))

/**
 * "access_token=..." in a query or fragment, also where the address is itself a value of another.
 * In JSON text it ends with the quotation mark.
 */
const secretParameter = new RegExp(
  `(^|[?&#;]|%3F|%26|%23)(${fields.join('|')})(=|%3D)(?:(?!%26|%23)[^&#"\\s])*`,
  'gi',
)
/** The address of the new-password screen ends in its token. */
const resetToken = /(\/create\/)[0-9a-z]{8}(?:-[0-9a-z]{4}){3}-[0-9a-z]{12}/gi
/** An identity provider returns to these screens with who somebody is, and how to reach them. */
const signInQuery = /(\/authentication(?:\/[^?#"\s]*)?)\?[^#"\s]*/g

/**
 * A copy without tokens and codes: what is logged, reported, counted or stored passes here. Texts
 * keep the names and lose the values; records lose the fields.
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
  // Dates, addresses and other objects that know their own text.
  if ('toJSON' in value && typeof value.toJSON === 'function') return clean(value.toJSON(), parents)

  const path = new Set(parents).add(value)
  if (Array.isArray(value)) return value.map((item) => clean(item, path))
  return Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => !secretNames.has(name.toLowerCase()))
      .map(([name, field]) => [name, clean(field, path)]),
  )
}
