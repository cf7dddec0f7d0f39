import { service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { noTenant } from '../rules/tenant.ts'
import { follows } from './profile.follows.ts'

export const profileV3 = service(session, noTenant).route('/', follows)

/** The signed-in person; `data` names the parts that come along. */
profileV3.get('/', (c) => {
  const { biography, contactEmailPrincipal, ...person } = signedIn(c)
  const parts = c.req.queries('data') ?? []
  return c.json({
    ...person,
    ...(parts.includes('BIOGRAPHY') && { biography }),
    ...(parts.includes('CONTACTS') && { contactEmailPrincipal }),
  })
})
