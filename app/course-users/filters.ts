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
  /** Opens the list anew; null clears a filter. */
  go(filters: Filters): void
}

/** Another search starts at its first page. */
export const narrow = (vm: FiltersModel, changes: Filters = {}) =>
  vm.go({ ...vm.filters, ...changes, usersPage: null })

/** Who has not come yet lives in no region: the two filters exclude each other. */
export const pendingType = 'PENDING_ACTIVATION'
