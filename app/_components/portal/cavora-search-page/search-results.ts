import { HubsSearch } from '@/_core/data/cavora-v2'
import { currentScreen } from '@/_core/navigation/router'
import { usePagedList } from '@/_core/paged-list/paged-list'
import { cardKey } from '../cavora-cards-item/card-record'
import type { Search } from './search-form'

export function useSearchResults(search: () => Search | undefined) {
  const { hubsSlug } = currentScreen.value.params
  return usePagedList(
    (page) => HubsSearch.query({ hubsSlug, limit: 10, page, ...search() }),
    cardKey,
  )
}
