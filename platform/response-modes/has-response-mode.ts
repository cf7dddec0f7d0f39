import { hosts } from '../hosts.ts'
import { isRequest } from '../requests.ts'
import type { Context } from '../rules/service.ts'

const recordHosts = [hosts.api, hosts.translate]

/**
 * Whether a service must misbehave for this request, because a test has set `platform.responseMode` to the
 * given value. Requests in `platform.unaffectedRequests` work as usual, and so do services that return no
 * records, such as uploads.
 */
export function hasResponseMode(c: Context, wanted: 'nonsense' | 'down' | 'refused') {
  const { responseMode, unaffectedRequests } = c.env.platform
  const { hostname, pathname } = new URL(c.req.url)
  const isUnaffected = unaffectedRequests.some((request) =>
    isRequest(request, c.req.method, pathname),
  )
  return responseMode === wanted && recordHosts.includes(hostname) && !isUnaffected
}
