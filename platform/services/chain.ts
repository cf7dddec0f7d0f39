import { createMiddleware } from 'hono/factory'
import { refuse } from '../rules/refuse.ts'
import { type Env, service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'

const appHeaders = ['X-Orvn-App-Version', 'X-Orvn-App-Name', 'X-Orvn-App-Platform']

/** The service of the care programmes wants to know which client asks. */
const app = createMiddleware<Env>(async (c, next) => {
  const missing = appHeaders.find((name) => !c.req.header(name))
  if (missing) refuse(400, 'APP_HEADER_MISSING', missing)
  await next()
})

export const chain = service(session, app)

chain.get('/executions-pending-count', (c) => {
  signedIn(c)
  return c.json({ count: c.env.records.pendingPrograms })
})
