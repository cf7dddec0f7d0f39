/** The hub, country and language that the hub service is asked for; empty until the bootstrap. */
export interface TenantHeaders {
  'X-ORVN-Cavora'?: string
  'X-ORVN-Country'?: string
  'X-ORVN-Language'?: string
}

const names = ['X-ORVN-Cavora', 'X-ORVN-Country', 'X-ORVN-Language'] as const

/** One record for the whole app, changed in place by `changeDefaultHeaders` only. */
export const tenantHeaders: Readonly<TenantHeaders> = {}

/** Takes over the values that are given; an empty one never clears what is known. */
export function changeDefaultHeaders(
  current: TenantHeaders,
  headers: TenantHeaders,
): TenantHeaders {
  for (const name of names) {
    const value = headers[name] || current[name]
    if (value) current[name] = value.toLowerCase()
  }
  return current
}
