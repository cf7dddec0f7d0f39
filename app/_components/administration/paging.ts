import type { PageEntry } from '@/_components/frame/page-window'

export type Paged<T> = T[] & { numberOfPages?: number }

/** The fields of a screen's view model that describe the pages of its list, for the bar with page numbers. */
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
