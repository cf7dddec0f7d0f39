import { shallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import type { Page } from '@/_core/paged-list/page'

/** The highest number of pages to load. This is a safety limit, far above what any webinar needs. */
const mostPages = 500

/** A list that loads all of its pages, one after the other, and contains each person once. */
export function useWholeList<T>(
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
    let fullLength = 0

    for (let number = 0; number < mostPages; number++) {
      const page = await read(number).catch(() => undefined)
      if (!page || load.isOver) return
      const known = found.size
      for (const item of page) found.set(keyOf(item), item)
      items.value = [...found.values()]

      const isLast = page.isLast ?? page.length < fullLength
      if (isLast || found.size === known) return
      fullLength = page.length
    }
  }

  return { items, load }
}
