/** The hub, country and language that the hub service is asked for; empty until the bootstrap. */
export interface TenantHeaders {
  'X-ORVN-Cavora'?: string
  'X-ORVN-Country'?: string
  'X-ORVN-Language'?: string
}

const names = ['X-ORVN-Cavora', 'X-ORVN-Country', 'X-ORVN-Language'] as const

/** One record for the whole app, changed in place by the functions below only. */
export const tenantHeaders: Readonly<TenantHeaders> = {}

/** Takes over the values that are given; an empty one never clears what is known. */
export function changeDefaultHeaders(
  currentHeaders: TenantHeaders,
  headers: TenantHeaders,
): TenantHeaders {
  for (const name of names) {
    const value = headers[name] || currentHeaders[name]
    if (value) currentHeaders[name] = value.toLowerCase()
  }
  return currentHeaders
}

/** For a course that is not offered in the country: until the next bootstrap none is named. */
export function suppressCountry() {
  delete (tenantHeaders as TenantHeaders)['X-ORVN-Country']
}

/** Requests are about the screen that is shown. A suppressed country stays so. */
export function parseChangeHeaders(params: Record<string, string | undefined>) {
  changeDefaultHeaders(tenantHeaders, {
    'X-ORVN-Cavora': params.hubsSlug,
    'X-ORVN-Country': tenantHeaders['X-ORVN-Country'] && params.countriesSlug,
    'X-ORVN-Language': params.languagesSlug,
  })
}
