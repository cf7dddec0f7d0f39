import type { Pagination } from '../http/pagination'

type Paging = Partial<Pick<Pagination, 'isLast' | 'page' | 'total'>>

export type Page<T> = T[] & Paging

/** Reads the paging data from the page or, for the older hub service, from its first record. */
export function pagingOf(page: Page<object>) {
  const [first]: Paging[] = page
  const total = page.total ?? first?.total
  return {
    isLast: !first || !!(page.isLast ?? first.isLast),
    total: Number.isInteger(total) ? total : undefined,
    number: page.page ?? first?.page,
  }
}

/**
 * Whether this is the last page of a list. A page without new items usually is, because some services return
 * the same page whatever number is requested. But if the response contains the requested page number, more
 * pages follow: the items are known only because records added meanwhile have moved them to this page.
 */
export function isEnd(page: Page<object>, asked: number, hasNew: boolean) {
  const { isLast, number } = pagingOf(page)
  return isLast || (!hasNew && number !== asked)
}

/**
 * Adds the items of a page to those of the list. Some can be in both, if records were added or removed at the
 * service meanwhile. Such an item keeps its object, and moves to its position in the page.
 */
export function merge<T>(items: T[], page: T[], keyOf: (item: T) => unknown) {
  const merged = new Map(items.map((item) => [keyOf(item), item]))
  for (const item of page) {
    const key = keyOf(item)
    const known = merged.get(key)
    merged.delete(key)
    merged.set(key, known ?? item)
  }
  return [...merged.values()]
}
