import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import { changeDefaultHeaders, tenantHeaders } from '../http/tenant-headers'
import { announce } from '../kernel/events'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import type { Hub } from './hub'
import './tenant-scope'

export interface TenantParams {
  hubsSlug: string
  countriesSlug: string
  languagesSlug: string
}

declare module '../kernel/events' {
  interface AppEvents {
    /** The tenant is known anew. */
    'bootstrap:completed': void
    /** One more course has its settings, so that it may be visible. */
    'bootstrap:course:settings:completed': void
  }
}

/** The tenant bootstrap: what every screen needs to know of the hub. */
export const Data = service('Data', () => ({
  async bootstrap({ hubsSlug, countriesSlug, languagesSlug }: TenantParams) {
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': hubsSlug,
      'X-ORVN-Country': countriesSlug,
      'X-ORVN-Language': languagesSlug,
    })
    const url = `${ENVIRONMENT.api.cavoraV1}/instance`
    const { data } = await http.get<Hub[]>(url, { headers: { ...tenantHeaders } })
    const hub = Array.isArray(data) ? data.at(-1) : undefined
    if (!hub) throw { error: 'HUB_IS_NOT_DEFINED' }

    scope.hub = hub
    announce('bootstrap:completed')
  },
}))
