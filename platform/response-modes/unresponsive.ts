import { createMiddleware } from 'hono/factory'
import { isRequest } from '../requests.ts'
import type { Env } from '../rules/service.ts'

/**
 * Never responds to the requests that `platform.unresponsive` names, so that tests can check how the app
 * handles a timeout.
 */
export const unresponsive = createMiddleware<Env>((c, next) => {
  const { pathname } = new URL(c.req.url)
  const isSilent = c.env.platform.unresponsive.some((one) =>
    one.includes(' ') ? isRequest(one, c.req.method, pathname) : pathname.startsWith(one),
  )
  return isSilent ? new Promise<never>(() => {}) : next()
})
