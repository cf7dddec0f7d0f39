/** A page in a page bar: its number as the service counts it, and as the user does. */
export interface PageEntry {
  page: number
  value: number
  active: boolean
}

const reach = 5

/** The pages around the current one, which counts from 0. None where there is nothing to turn. */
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
