import { type Member, visitor } from '../records/members.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** What the one who asks is in the hub. */
export const memberOf = (c: Context) =>
  c.env.records.members.find(({ personId }) => personId === c.get('person')?.id) ?? visitor

/** The same, to write to: whoever takes part in something becomes a member. */
export function ownMember(c: Context): Member {
  const { id: personId } = signedIn(c)
  if (memberOf(c) === visitor) c.env.records.members.push(structuredClone({ ...visitor, personId }))
  return memberOf(c)
}
