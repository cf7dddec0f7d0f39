import { ENVIRONMENT } from '../../config/environment'
import { http } from '../../http/client'
import { service } from '../../kernel/service'

export const OC_Sitemap = service('OC_Sitemap', () => ({
  /** Of all hubs, or of one. A region brings its own "/". */
  get(hub = '', region = '') {
    const place = hub && `/${encodeURIComponent(hub)}`
    return http.get(`${ENVIRONMENT.api.cavoraV1}/sitemap${place}${region}`)
  },
}))
