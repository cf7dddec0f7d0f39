import { emptyIfRefused } from '../http/classify-failure'
import { type Page, pagingOf } from './page'

/**
 * Loads all pages of a list that is only useful as a whole. Pages count from 0. The list ends at a page that
 * the service refuses. Rejects if that is the first one, because the list may have items: a view that only
 * shows them can add `.catch(emptyIfRefused)`.
 */
export async function readAllPages<T extends object>(
  read: (page: number) => Promise<Page<T>>,
  keyOf: (item: T) => unknown,
) {
  const all = new Map<unknown, T>()
  for (let page = 0; ; page++) {
    const known = all.size
    const items = await read(page).catch(page > 0 ? emptyIfRefused : undefined)
    for (const item of items) all.set(keyOf(item), item)
    // Stop also at a page without new items, because some services return the same page whatever number is
    // requested.
    if (pagingOf(items).isLast || all.size === known) return [...all.values()]
  }
}
