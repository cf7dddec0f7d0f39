import { createMiddleware } from 'hono/factory'
import type { Env } from '../rules/service.ts'
import { hasResponseMode } from './has-response-mode.ts'

/**
 * Responds with a 500, without processing the request, while a test has set `platform.responseMode` to
 * 'down'.
 */
export const down = createMiddleware<Env>(async (c, next) =>
  hasResponseMode(c, 'down') ? c.json({ error: 'SERVER_ERROR' }, 500) : next(),
)
