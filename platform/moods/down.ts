import { createMiddleware } from 'hono/factory'
import type { Env } from '../rules/service.ts'
import { isInMood } from './is-in-mood.ts'

/** In the mood 'down', the services process no requests, and respond with a 500. */
export const down = createMiddleware<Env>(async (c, next) =>
  isInMood(c, 'down') ? c.json({ error: 'SERVER_ERROR' }, 500) : next(),
)
