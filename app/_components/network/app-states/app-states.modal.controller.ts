import { reactive, ref, shallowRef } from 'vue'
import type { AppStateLink } from '@/_core/data/records/app-state-link'
import type { SearchResult } from '@/_core/data/records/search-result'
import { translate } from '@/_core/i18n/translate'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { ErrorReports } from '@/_core/reports/error-reports'
import { AppStatesService } from './app-states-service'

/** The delay (ms) between the last keystroke and the search. */
const searchDelay = 300
const maxResults = 7

export function AppStatesModalController() {
  const hubsSlug = scope.hub!.slug
  const term = ref('')
  /** The search results. undefined until the first response arrives. */
  const results = shallowRef<SearchResult[]>()
  const hasFailed = ref(false)
  const chosen = shallowRef<AppStateLink>()
  const searches = useLifetime()

  async function search() {
    const thisSearch = searches.renew()
    hasFailed.value = false
    const found = await AppStatesService()
      .search({ q: term.value, hubsSlug, types: [] })
      .catch(() => undefined)
    if (thisSearch.isOver) return
    hasFailed.value = !found
    if (!found) return
    results.value = found.slice(0, maxResults)
    results.value.filter((result) => !canChoose(result)).forEach(reportUnlinkable)
  }

  return reactive({
    term,
    results,
    hasFailed,
    chosen,
    search,
    canChoose,
    subtitleOf,
    searchSoon() {
      const timer = setTimeout(search, searchDelay)
      searches.renew().onEnd(() => clearTimeout(timer))
    },
    onSearchSelect(result: SearchResult) {
      chosen.value = AppStatesService().getState(result, { hubsSlug }) || undefined
    },
    reset() {
      searches.renew()
      term.value = ''
      hasFailed.value = false
      results.value = chosen.value = undefined
    },
  })
}

const canChoose = (result: SearchResult) => !!AppStatesService().getStateTypes(result)

function subtitleOf(result: SearchResult) {
  const types = AppStatesService().getStateTypes(result)
  return (
    types && [result.course?.content?.title, translate(types.state)].filter(Boolean).join(' - ')
  )
}

function reportUnlinkable(result: SearchResult) {
  const message = "Cavora can't resolve AppStateType"
  ErrorReports().notify({ message, severity: 'error', metadata: { data: { ...result } } })
}
