/**
 * The request headers that tell the hub service which hub, country and language the user has chosen. They are
 * missing until the app starts to load the hub.
 */
export interface TenantHeaders {
  'X-ORVN-Cavora'?: string
  'X-ORVN-Country'?: string
  'X-ORVN-Language'?: string
}

const names = ['X-ORVN-Cavora', 'X-ORVN-Country', 'X-ORVN-Language'] as const

/**
 * The current values of the headers for the hub, country and language. All requests to the hub service
 * contain them. Use the functions in this file to change them.
 */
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

/**
 * Stops sending the user's country until the app loads the hub again. Needed to show a course that is not
 * available in that country.
 */
export function suppressCountry() {
  delete (tenantHeaders as TenantHeaders)['X-ORVN-Country']
}

/**
 * Updates the headers for the hub, country and language from the URL parameters of the current screen.
 * Doesn't add the country again if `suppressCountry` has removed it.
 */
export function parseChangeHeaders(params: Record<string, string | undefined>) {
  changeDefaultHeaders(tenantHeaders, {
    'X-ORVN-Cavora': params.hubsSlug,
    'X-ORVN-Country': tenantHeaders['X-ORVN-Country'] && params.countriesSlug,
    'X-ORVN-Language': params.languagesSlug,
  })
}
