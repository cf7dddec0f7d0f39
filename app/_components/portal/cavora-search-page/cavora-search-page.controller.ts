import { reactive, ref, shallowRef, toRefs } from 'vue'
import { currentScreen, router } from '@/_core/navigation/router'
import { type Search, searchForm } from './search-form'
import { useSearchResults } from './search-results'

export function CavoraSearchPageController() {
  const form = searchForm(currentScreen.value.params)
  /** The search text and content types of the last request. undefined before the first request. */
  const lastSearch = shallowRef<Search>()
  const results = useSearchResults(() => lastSearch.value)

  /** Loads the next page of results, or the first page if the form has changed since the last request. */
  function load(isRefresh?: boolean) {
    if (results.isLoading && !isRefresh) return Promise.resolve()
    const hasChanged = JSON.stringify(form.toSearch()) !== JSON.stringify(lastSearch.value)
    lastSearch.value = form.toSearch()
    return isRefresh || hasChanged ? results.refresh() : results.loadMore()
  }

  function search() {
    const wanted = form.toSearch()
    if (wanted.q !== lastSearch.value?.q) void router.stateService.go('app.search.list', wanted)
  }

  return {
    form,
    lastSearch,
    isFilterOpen: ref(false),
    list: reactive({ ...toRefs(results), loadMore: () => load() }),
    load,
    search,
  }
}
