import type { Id } from '@/_core/kernel/ids'
import type { Optional } from '@/_core/kernel/optional'

export type Filters = Optional<{
  usersRegion: Id
  usersCourse: number
  usersType: string[]
  usersSearch: string
  usersProduct: number
  usersPage: number
  usersCountry: string[]
  usersLimit: number
}>

export interface FiltersModel {
  filters: Filters
  typesUser: string[]
  /** Reloads the list with these filters. Null clears a filter. */
  go(filters: Filters): void
}

/** Applies the filters and returns to the first page. */
export const applyFilters = (vm: FiltersModel, changes: Filters = {}) =>
  vm.go({ ...vm.filters, ...changes, usersPage: null })

/**
 * The filter for participants who have not activated their account. They have no region yet, so this filter
 * can't be combined with a region.
 */
export const pendingType = 'PENDING_ACTIVATION'
