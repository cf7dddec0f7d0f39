import type { EntryRecord } from '../records/entries/entry.ts'
import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'

/** Returns a network, by default the one in the URL, with the current user's permissions in it. */
export function accessOf(c: Context, instance: unknown = c.req.param('instance')) {
  signedIn(c)
  const network = c.env.records.networks.find(({ instanceId }) => instanceId === Number(instance))
  if (!network) refuse(404, 'INSTANCE_NOT_FOUND')
  const permission = memberOf(c).networks[network.id] ?? refuse(403, 'ACCESS_DENIED')
  return { network, ...permission }
}

/**
 * Whether the user may read a feed of a network. People with a role in the network can read the feed of this
 * role and, if the role allows it, the global feed. People without a role can read every feed.
 */
export function mayRead(c: Context, { instanceId, feedId }: Partial<EntryRecord>) {
  const { role } = accessOf(c, instanceId)
  if (!role) return true
  return feedId ? role.externalId === feedId : role.readPolicy !== 'NONE'
}

/** Returns the entries and comments of a network that the user may read. */
export function entriesOf(c: Context, instance?: unknown) {
  const { instanceId } = accessOf(c, instance).network
  return c.env.records.entries.filter(
    (entry) => entry.instanceId === instanceId && entry.status !== 'DELETED' && mayRead(c, entry),
  )
}

/** Returns the entries of a network that the user may read, without comments. */
export const feedOf = (c: Context, instance?: unknown) =>
  entriesOf(c, instance).filter(({ parentToken }) => !parentToken)

/** Returns the entry whose token is in the URL. Responds with a 404 if it belongs to another network. */
export const entryOf = (c: Context, part = 'thread') =>
  entriesOf(c).find(({ token }) => token === c.req.param(part)) ?? refuse(404, 'THREAD_NOT_FOUND')
