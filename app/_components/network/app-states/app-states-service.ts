import { HubsSearch } from '@/_core/data/cavora-v2'
import type { AppStateLink } from '@/_core/data/records/app-state-link'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { userService } from '@/_core/session/session-lifetime'
import { ModalService } from '@/_core/ui/modal-service'
import { APP_STATES } from './app-states-constants'
import { getState, getStateTypes } from './make-link'

const loadChooser = () => import('./app-states.modal.mobile.vue')
fetchLater(loadChooser)

interface StoredLink {
  hubsSlug: string
  id: number | string
  /** The link's `type`. */
  types?: string
}

const firstPage = { limit: 10, page: 0 }
const totals = (total: number) => ({ elements: total, total, totalElements: total })
const noPages = { isFirst: true, isLast: true, numberOfPages: 0, totalPages: 0, ...totals(0) }

/** Links to content of the hub. What a search finds depends on who asks. */
export const AppStatesService = userService('AppStatesService', () => {
  const found = new Map<string, Promise<AppStateLink>>()

  async function find(params: StoredLink) {
    const [result] = await HubsSearch.query(params)
    const link = result && getState(result)
    if (!link) throw new Error(`The hub has no content with the id ${params.id}`)
    return link
  }

  return {
    getState,
    getStateTypes,

    /** Completes a link that was stored without its content. */
    getItem(params: StoredLink) {
      const key = `${params.types ?? 'GENERIC'} ${params.id}`
      if (!found.has(key)) {
        found.set(key, find(params))
        found.get(key)!.catch(() => found.delete(key))
      }
      return found.get(key)!
    },

    /** What the user may link to. It fails with a page that holds nothing. */
    async search(params: { q: string; hubsSlug: string; types: string[] }) {
      const results = await HubsSearch.query({ ...params, ...firstPage }).catch(() => {
        throw Object.assign([], params, firstPage, noPages)
      })
      const kept = results.filter(({ slug }) => !APP_STATES.filter.slug.test(slug ?? ''))
      const dropped = results.length - kept.length
      return Object.assign(kept, totals((results.total ?? results.length) - dropped))
    },

    /** Lets the user choose: a list of one link or of none, and nothing where they left the chooser. */
    open: () => ModalService().open<AppStateLink[]>({ view: loadChooser }),
  }
})
