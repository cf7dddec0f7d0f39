/** An entry of a page bar. `page` is the number for the service, and `value` the one on the screen. */
export interface PageEntry {
  page: number
  value: number
  active: boolean
}

const reach = 5

/** Returns the pages around the current one, which is counted from 0. Empty if there is only one page. */
export function pageWindow(current: number, numberOfPages = 0): PageEntry[] {
  if (numberOfPages <= 1 || current >= numberOfPages) return []
  const first = Math.max(0, current - reach)
  const last = Math.min(numberOfPages - 1, current + reach)
  return Array.from({ length: last - first + 1 }, (_, index) => first + index).map((page) => ({
    page,
    value: page + 1,
    active: page === current,
  }))
}
