import type { Fields } from '../../app/_core/kernel/fields.ts'
import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'

/**
 * Simulates an invitation by email. It goes to a person of the demo hub (`id`) or to any address (`email`).
 */
export function invite(c: Context, { id, email, joinUrl }: Fields, subject: string) {
  const person = c.env.records.people.find((one) => one.id === id)
  if (id !== undefined && !person) refuse(404, 'PERSON_NOT_FOUND')
  const to = person?.contactEmailPrincipal.value ?? email
  if (typeof to !== 'string' || !to.includes('@')) refuse(400, 'BAD_REQUEST', 'email')
  const address = joinUrl === undefined ? undefined : String(joinUrl)
  if (address !== undefined && !URL.canParse(address)) refuse(400, 'BAD_REQUEST', 'joinUrl')
  c.env.records.invitations.push({ to, subject, address })
}
