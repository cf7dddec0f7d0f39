import type { Paging } from './paging'

export const somePages = (count: number, current = 0, firstPage = 0): Paging => ({
  page: current,
  pages: Array.from({ length: count }, (_, index) => ({
    page: index + firstPage,
    value: index + 1,
    active: index + firstPage === current,
  })),
  paginationOffset: 11,
  getPaginationBegin: () => 0,
})
