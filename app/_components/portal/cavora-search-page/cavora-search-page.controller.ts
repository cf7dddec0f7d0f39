import { reactive, ref, shallowRef, toRefs } from 'vue'
import { currentScreen, router } from '@/_core/navigation/router'
import { type Search, searchForm } from './search-form'
import { useSearchResults } from './search-results'

export function CavoraSearchPageController() {
  const form = searchForm(currentScreen.value.params)
  /** That of the last request. */
  const asked = shallowRef<Search>()
  const results = useSearchResults(() => asked.value)

  /** What the form says now counts; the pages of another search do not go on from those shown. */
  function load(isRefresh?: boolean) {
    if (results.isLoading && !isRefresh) return Promise.resolve()
    const isOther = JSON.stringify(form.toSearch()) !== JSON.stringify(asked.value)
    asked.value = form.toSearch()
    return isRefresh || isOther ? results.refresh() : results.loadMore()
  }

  function search() {
    const wanted = form.toSearch()
    if (wanted.q !== asked.value?.q) void router.stateService.go('app.search.list', wanted)
  }

  return {
    form,
    asked,
    isFilterOpen: ref(false),
    list: reactive({ ...toRefs(results), loadMore: () => load() }),
    load,
    search,
  }
}
