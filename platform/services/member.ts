import { type Member, visitor } from '../records/members.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** Returns the current user's rights and roles in the hub. */
export const memberOf = (c: Context) =>
  c.env.records.members.find(({ personId }) => personId === c.get('person')?.id) ?? visitor

/**
 * Returns the record of the current user's rights and roles, for a request that changes it. Creates the
 * record for new users.
 */
export function ownMember(c: Context): Member {
  const { id: personId } = signedIn(c)
  if (memberOf(c) === visitor) c.env.records.members.push(structuredClone({ ...visitor, personId }))
  return memberOf(c)
}
