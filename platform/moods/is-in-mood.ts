import { hosts } from '../hosts.ts'
import { isRequest } from '../requests.ts'
import type { Context } from '../rules/service.ts'

const withRecords = [hosts.api, hosts.translate]

/**
 * Whether the platform is in the given mood and the mood affects this request. It affects only services that
 * return records, and no spared requests.
 */
export function isInMood(c: Context, wanted: 'nonsense' | 'down') {
  const { mood, spared } = c.env.platform
  const { hostname, pathname } = new URL(c.req.url)
  const isSpared = spared.some((request) => isRequest(request, c.req.method, pathname))
  return mood === wanted && withRecords.includes(hostname) && !isSpared
}
