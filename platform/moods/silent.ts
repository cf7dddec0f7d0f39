import { createMiddleware } from 'hono/factory'
import { isRequest } from '../requests.ts'
import type { Env } from '../rules/service.ts'

/** Some networks, and some services, take a request and never answer it, while all others are as ever. */
export const silent = createMiddleware<Env>((c, next) => {
  const { pathname } = new URL(c.req.url)
  const isSilent = c.env.platform.silent.some((one) =>
    one.includes(' ') ? isRequest(one, c.req.method, pathname) : pathname.startsWith(one),
  )
  return isSilent ? new Promise<never>(() => {}) : next()
})
