import { createMiddleware } from 'hono/factory'
import type { Env } from '../rules/service.ts'
import { hasResponseMode } from './has-response-mode.ts'

/**
 * Responds with an error, without processing the request, while a test has set `platform.responseMode`: with a
 * 500 if it is 'down', and with a 403 if it is 'refused'.
 */
export const down = createMiddleware<Env>(async (c, next) => {
  if (hasResponseMode(c, 'down')) return c.json({ error: 'SERVER_ERROR' }, 500)
  if (hasResponseMode(c, 'refused')) return c.json({ error: 'REFUSED' }, 403)
  return next()
})
