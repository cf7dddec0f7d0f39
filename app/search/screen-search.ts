import { type SearchForm, searchForm } from '@/_components/portal/cavora-search-page/search-form'
import { currentScreen, router } from '@/_core/navigation/router'

const forms = new WeakMap<object, SearchForm>()

/**
 * Returns the form of the search screen. The search field and the filter are in two views of that screen and
 * share this form.
 */
export function screenSearch() {
  const visit = currentScreen.value
  const form = forms.get(visit) ?? searchForm(visit.params)
  forms.set(visit, form)

  /**
   * Starts a search by writing the values of the form into the URL. This replaces the previous search in the
   * history, so that Back leaves the screen.
   */
  function doSearch() {
    const options = { location: 'replace', reload: 'app.search.list' } as const
    void router.stateService.go('app.search.list', form.toSearch(), options)
  }

  return { form, doSearch }
}
