/**
 * A page number in the bar below a list. `value` is the number that the user sees, and `page` the one that is
 * sent to the service.
 */
export interface PageEntry {
  page: number
  value: number
  active: boolean
}

const pagesPerSide = 5

/**
 * Returns the page numbers around the current page, which is counted from 0. Returns an empty list if there
 * is only one page.
 */
export function pageWindow(current: number, numberOfPages = 0): PageEntry[] {
  if (numberOfPages <= 1 || current >= numberOfPages) return []
  const first = Math.max(0, current - pagesPerSide)
  const last = Math.min(numberOfPages - 1, current + pagesPerSide)
  return Array.from({ length: last - first + 1 }, (_, index) => first + index).map((page) => ({
    page,
    value: page + 1,
    active: page === current,
  }))
}
