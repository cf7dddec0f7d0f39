import type { IncomingMessage } from 'node:http'
import { Hono, type Context as HonoContext, type MiddlewareHandler } from 'hono'
import type { Platform } from '../platform.ts'
import type { Person } from '../records/people.ts'
import type { Records } from '../records/records.ts'

export interface Env {
  Bindings: {
    platform: Platform
    records: Records
    /** Absent while a test calls `fetch` of the platform without a network. */
    incoming?: IncomingMessage
  }
  /** Set by `session`; absent for visitors. */
  Variables: { person?: Person }
}

export type Context = HonoContext<Env>

/** One back-end service; the rules run before each of its requests, in their order. */
export function service(...rules: MiddlewareHandler<Env>[]) {
  const routes = new Hono<Env>()
  for (const rule of rules) routes.use(rule)
  return routes
}
