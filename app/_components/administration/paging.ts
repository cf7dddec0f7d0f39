import type { PageEntry } from '@/_components/frame/page-window'

export type Paged<T> = T[] & { numberOfPages?: number }

/** What a view model tells of its pages. */
export interface Paging {
  page: number
  pages: PageEntry[]
  paginationOffset: number
  getPaginationBegin(page: number, count: number): number
}

export function shownPages(vm: Paging) {
  const begin = vm.getPaginationBegin(vm.page, vm.pages.length)
  return vm.pages.slice(begin, begin + vm.paginationOffset)
}
