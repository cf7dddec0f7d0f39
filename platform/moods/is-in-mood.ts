import { hosts } from '../hosts.ts'
import { isRequest } from '../requests.ts'
import type { Context } from '../rules/service.ts'

const withRecords = [hosts.api, hosts.translate]

/**
 * Whether a service must misbehave for this request, because a test has set `platform.mood` to the given
 * value. Requests in `platform.spared` work as usual, and so do services that return no records, such as
 * uploads.
 */
export function isInMood(c: Context, wanted: 'nonsense' | 'down') {
  const { mood, spared } = c.env.platform
  const { hostname, pathname } = new URL(c.req.url)
  const isSpared = spared.some((request) => isRequest(request, c.req.method, pathname))
  return mood === wanted && withRecords.includes(hostname) && !isSpared
}
