import { ref, shallowRef } from 'vue'
import type { Pagination } from '@/_core/http/pagination'

/** For a widget that shows the beginning of a list, and keeps silent when that cannot be read. */
export function useFirstPage<T>(read: () => Promise<T[] & Partial<Pagination>>) {
  const items = shallowRef<T[]>([])
  /** Until the service says that there is no more. */
  const hasMore = ref(true)
  /** While there are no items yet to show. */
  const isFirstLoad = ref(false)

  async function load() {
    isFirstLoad.value = items.value.length === 0
    const page = await read().catch(() => undefined)
    isFirstLoad.value = false
    if (!page) return
    items.value = page
    hasMore.value = (page.totalElements ?? 0) > (page.limit ?? page.length)
  }

  return { items, hasMore, isFirstLoad, load }
}
