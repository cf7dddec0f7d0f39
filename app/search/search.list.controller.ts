import { useSearchResults } from '@/_components/portal/cavora-search-page/search-results'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { SideMenus } from '@/_core/ui/side-menus'
import { screenSearch } from './screen-search'

export function SearchListController() {
  useScreenTitle('SEARCH')
  const { form, doSearch } = screenSearch()
  const search = form.toSearch()
  const list = useSearchResults(() => search)
  void list.loadMore()
  return { form, list, doSearch, toggleFilter: () => SideMenus().toggle('right') }
}
