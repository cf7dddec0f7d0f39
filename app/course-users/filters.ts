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
  /**
   * Reloads the list of participants with the filters that are passed. A filter with the value null is
   * cleared.
   */
  go(filters: Filters): void
}

/** Adds changes to the filters of the list of participants, and shows the first page of the result. */
export const applyFilters = (vm: FiltersModel, changes: Filters = {}) =>
  vm.go({ ...vm.filters, ...changes, usersPage: null })

/**
 * The filter for participants who have not activated their account. They have no region yet, so this filter
 * can't be combined with a region.
 */
export const pendingType = 'PENDING_ACTIVATION'
