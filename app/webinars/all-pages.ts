import { shallowRef } from 'vue'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import type { Page } from '@/_core/paged-list/page'

/** The highest number of pages to load. This is a safety limit, far above what any webinar needs. */
const maxPages = 500

/** A list that loads all of its pages, one after the other, and contains each person once. */
export function useAllPages<T>(
  read: (page: number) => Promise<Page<T>>,
  keyOf: (item: T) => unknown,
  first: T[],
) {
  const items = shallowRef([...first])
  const loads = useLifetime()

  /**
   * Loads all pages of the list. The current items stay until the first page has loaded. Stops at the first
   * page that fails.
   */
  async function load() {
    const load = loads.renew()
    const found = new Map<unknown, T>()
    let fullPageLength = 0

    for (let number = 0; number < maxPages; number++) {
      const page = await read(number).catch(reportUnexpected)
      if (!page || load.isOver) return
      const known = found.size
      for (const item of page) found.set(keyOf(item), item)
      items.value = [...found.values()]

      const isLast = page.isLast ?? page.length < fullPageLength
      if (isLast || found.size === known) return
      fullPageLength = page.length
    }
  }

  return { items, load }
}
