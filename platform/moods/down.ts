import { createMiddleware } from 'hono/factory'
import type { Env } from '../rules/service.ts'
import { isInMood } from './is-in-mood.ts'

/** Responds with a 500, without processing the request, while a test has set `platform.mood` to 'down'. */
export const down = createMiddleware<Env>(async (c, next) =>
  isInMood(c, 'down') ? c.json({ error: 'SERVER_ERROR' }, 500) : next(),
)
