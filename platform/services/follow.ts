import { execution } from '../records/programs/executions.ts'
import { recordBody } from '../rules/body.ts'
import { service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'

export const follow = service(session)

/**
 * Gives the user the care programme for a code that they got from their care provider. Each person can use a
 * code only once.
 */
follow.post('/invite-code', async (c) => {
  const { id } = signedIn(c)
  const { inviteCode } = await recordBody(c)
  const { executions, programInvitations } = c.env.records
  const refusal = (error: string) => c.json({ response: 'Invalid code', errors: [error] }, 422)

  const [, slug] = Object.entries(programInvitations).find(([code]) => code === inviteCode) ?? []
  if (!slug) return refusal('We do not know this invitation code.')
  const invited = execution(id, slug)
  if (executions.some(({ token }) => token === invited.token)) {
    return refusal('You have used this invitation code already.')
  }
  executions.push(invited)
  c.env.platform.push({ event: 'SYSTEM_CHAIN_NEW_EXECUTION', data: {} }, id)
  return c.json({ response: 'OK' }, 201)
})
