import type { IncomingMessage } from 'node:http'
import { Hono, type Context as HonoContext, type MiddlewareHandler } from 'hono'
import type { Platform } from '../platform.ts'
import type { Person } from '../records/people.ts'
import type { Records } from '../records/records.ts'

export interface Env {
  Bindings: {
    platform: Platform
    records: Records
    /**
     * The request as Node.js received it. Undefined if a test calls `platform.fetch`, which uses no network.
     */
    incoming?: IncomingMessage
  }
  /** The person who has sent the request. The rule `session` sets this field. Undefined for visitors. */
  Variables: { person?: Person }
}

export type Context = HonoContext<Env>

/**
 * Creates a simulated back-end service. The rules are functions that check each request before the service
 * processes it, in the given order.
 */
export function service(...rules: MiddlewareHandler<Env>[]) {
  const routes = new Hono<Env>()
  for (const rule of rules) routes.use(rule)
  return routes
}
