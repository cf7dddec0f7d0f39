import { createMiddleware } from 'hono/factory'
import { refuse } from './refuse.ts'
import type { Env } from './service.ts'

export const tenantHeaders = ['X-ORVN-Cavora', 'X-ORVN-Country', 'X-ORVN-Language'] as const

/**
 * Refuses requests to the hub services that lack the headers for the hub or the language. The header for the
 * country is optional. Adds all three headers to the response.
 */
export const tenant = createMiddleware<Env>(async (c, next) => {
  const { hub } = c.env.records
  for (const name of tenantHeaders) {
    const value = c.req.header(name)
    if (!value && name !== 'X-ORVN-Country') refuse(400, 'TENANT_HEADER_MISSING', name)
    if (value !== value?.toLowerCase()) refuse(400, 'TENANT_HEADER_NOT_LOWER_CASE', name)
  }
  if (c.req.header('X-ORVN-Cavora') !== hub.slug) refuse(404, 'CAVORA_NOT_FOUND')

  await next()
  c.header('X-ORVN-Cavora', hub.slug)
  c.header('X-ORVN-Country', hub.country)
  c.header('X-ORVN-Language', c.req.header('X-ORVN-Language'))
})

/**
 * Refuses requests that have the headers for the hub, the country or the language, which only the hub
 * services allow.
 */
export const noTenant = createMiddleware<Env>(async (c, next) => {
  const sent = tenantHeaders.find((name) => c.req.header(name) !== undefined)
  if (sent) refuse(400, 'TENANT_HEADER_NOT_ALLOWED', sent)
  await next()
})
