/** The headers that name the hub, country and language for the hub service. Empty until the bootstrap. */
export interface TenantHeaders {
  'X-ORVN-Cavora'?: string
  'X-ORVN-Country'?: string
  'X-ORVN-Language'?: string
}

const names = ['X-ORVN-Cavora', 'X-ORVN-Country', 'X-ORVN-Language'] as const

/** Shared by the whole app. Only the functions below may change this object. */
export const tenantHeaders: Readonly<TenantHeaders> = {}

/** Updates the headers that have a new value. An empty value doesn't clear a header. */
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

/** Removes the country until the next bootstrap, for a course that is not available in the user's country. */
export function suppressCountry() {
  delete (tenantHeaders as TenantHeaders)['X-ORVN-Country']
}

/** Sets the headers to the URL parameters of the current screen. A suppressed country stays suppressed. */
export function parseChangeHeaders(params: Record<string, string | undefined>) {
  changeDefaultHeaders(tenantHeaders, {
    'X-ORVN-Cavora': params.hubsSlug,
    'X-ORVN-Country': tenantHeaders['X-ORVN-Country'] && params.countriesSlug,
    'X-ORVN-Language': params.languagesSlug,
  })
}
