import { ENVIRONMENT } from '../../config/environment'
import { http } from '../../http/client'
import { service } from '../../kernel/service'

export const OC_Sitemap = service('OC_Sitemap', () => ({
  /** Loads the sitemap of all hubs, or of one. `region` must start with "/". */
  get(hub = '', region = '') {
    const place = hub && `/${encodeURIComponent(hub)}`
    return http.get(`${ENVIRONMENT.api.cavoraV1}/sitemap${place}${region}`)
  },
}))
