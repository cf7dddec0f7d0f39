import { hosts } from '../hosts.ts'
import { isRequest } from '../requests.ts'
import type { Context } from '../rules/service.ts'

const withRecords = [hosts.api, hosts.translate]

/** Whether a request goes to a service with records, and meets it in that mood. */
export function isInMood(c: Context, wanted: 'nonsense' | 'down') {
  const { mood, spared } = c.env.platform
  const { hostname, pathname } = new URL(c.req.url)
  const isSpared = spared.some((request) => isRequest(request, c.req.method, pathname))
  return mood === wanted && withRecords.includes(hostname) && !isSpared
}
