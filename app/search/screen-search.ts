import { type SearchForm, searchForm } from '@/_components/portal/cavora-search-page/search-form'
import { currentScreen, router } from '@/_core/navigation/router'

const forms = new WeakMap<object, SearchForm>()

/** The field and the filter stand in two views of the screen: each visit has one form for both. */
export function screenSearch() {
  const visit = currentScreen.value
  const form = forms.get(visit) ?? searchForm(visit.params)
  forms.set(visit, form)

  /** The address says what is found. The way back leads out of the search, not through its tries. */
  function doSearch() {
    const options = { location: 'replace', reload: 'app.search.list' } as const
    void router.stateService.go('app.search.list', form.toSearch(), options)
  }

  return { form, doSearch }
}
