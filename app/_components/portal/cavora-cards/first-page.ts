import { ref, shallowRef } from 'vue'
import type { Pagination } from '@/_core/http/pagination'
import { reportUnexpected } from '@/_core/http/report-unexpected'

/** Loads the first page of a list, for a widget that shows no error if the request fails. */
export function useFirstPage<T>(read: () => Promise<T[] & Partial<Pagination>>) {
  const items = shallowRef<T[]>([])
  /** Whether the list has more items than the first page. True until that page has loaded. */
  const hasMore = ref(true)
  /** True while a request is running and there are no items yet. */
  const isFirstLoad = ref(false)

  async function load() {
    isFirstLoad.value = items.value.length === 0
    const page = await read().catch(reportUnexpected)
    isFirstLoad.value = false
    if (!page) return
    items.value = page
    hasMore.value = (page.totalElements ?? 0) > (page.limit ?? page.length)
  }

  return { items, hasMore, isFirstLoad, load }
}
