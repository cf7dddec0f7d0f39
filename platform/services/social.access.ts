import type { EntryRecord } from '../records/entries/entry.ts'
import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'

/** A network, by default that of the address, and what the one who asks may do in it. */
export function accessOf(c: Context, instance: unknown = c.req.param('instance')) {
  signedIn(c)
  const network = c.env.records.networks.find(({ instanceId }) => instanceId === Number(instance))
  if (!network) refuse(404, 'INSTANCE_NOT_FOUND')
  const permission = memberOf(c).networks[network.id] ?? refuse(403, 'ACCESS_DENIED')
  return { network, ...permission }
}

/** Who has a role reads its own feed, and the global one unless the role forbids that. */
export function mayRead(c: Context, { instanceId, feedId }: Partial<EntryRecord>) {
  const { role } = accessOf(c, instanceId)
  if (!role) return true
  return feedId ? role.externalId === feedId : role.readPolicy !== 'NONE'
}

/** All of a network that the one who asks may read, comments too. */
export function entriesOf(c: Context, instance?: unknown) {
  const { instanceId } = accessOf(c, instance).network
  return c.env.records.entries.filter(
    (entry) => entry.instanceId === instanceId && entry.status !== 'DELETED' && mayRead(c, entry),
  )
}

/** The same without the comments. */
export const feedOf = (c: Context, instance?: unknown) =>
  entriesOf(c, instance).filter(({ parentToken }) => !parentToken)

/** The one that a part of the address names. Under another network than its own, it is not found. */
export const entryOf = (c: Context, part = 'thread') =>
  entriesOf(c).find(({ token }) => token === c.req.param(part)) ?? refuse(404, 'THREAD_NOT_FOUND')
