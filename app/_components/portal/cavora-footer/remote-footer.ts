import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { HubsPages } from '@/_core/data/cavora-v2'
import { Components } from '../remote-views/components'
import { COMPONENTS_CONSTANTS } from '../remote-views/components-constants'
import FooterView from './footer-view.vue'

/** The footer on the web: the hub's page "footer" if it is published, or else the app's own footer. */
export default Components().compile({
  slug: 'footer',
  fallback: FooterView,
  async template() {
    const { status, content } = await HubsPages.get({
      hubsSlug: DATA_PRELOAD.hubsSlug,
      hubsPagesId: 'footer',
    })
    if (status === COMPONENTS_CONSTANTS.fallbackStatus || !content?.content) {
      throw new Error('The hub has no footer of its own')
    }
    return content.content
  },
})
