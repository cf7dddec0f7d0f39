import type { Pagination } from '../http/pagination'

type Paging = Partial<Pick<Pagination, 'isLast' | 'page' | 'total'>>

export type Page<T> = T[] & Paging

/** It stands on the page or, from the older hub service, on its first record. */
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
 * Whether no page follows the one that was asked for by its number. What was added meanwhile moves all
 * down, so that one may bring nothing new. But some services answer the same whatever page is asked for:
 * only who names the page goes on after such a one.
 */
export function isEnd(page: Page<object>, asked: number, hasNew: boolean) {
  const { isLast, number } = pagingOf(page)
  return isLast || (!hasNew && number !== asked)
}

/**
 * Pages overlap once something was added or taken away. A known item stays the same object, and takes
 * its place in the page.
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
