import { reactive, ref, type Ref } from 'vue'
import { HttpFailure } from '../http/request'
import { useLifetime } from '../kernel/lifetime'

/** Which is the last stands on the page or, from the older hub service, on its first record. */
export type Page<T> = T[] & { isLast?: boolean }

export interface PagedList<T> {
  /** The pages read so far. What the user adds can be put in, too. */
  items: T[]
  readonly isLoading: boolean
  /** No page follows. */
  readonly hasEnded: boolean
  /** The last page that was asked for did not come; `loadMore` asks again. */
  readonly hasFailed: boolean
  /** Reads the next page, if there is one and none is on its way. */
  loadMore(): Promise<void>
  /** Starts anew. What is there stays until the first page takes its place. */
  refresh(): Promise<void>
  /** For an item that is gone at the service as well. */
  remove(item: T): void
}

/**
 * The list behind everything that grows while the user scrolls. Pages count from 0:
 *
 *     const news = usePagedList((page) => HubsNews.query({ hubsSlug, limit: 20, page }))
 *
 * A `<NextPage :list="news" />` below the items reads them as the user comes near.
 */
export function usePagedList<T extends { id: unknown }>(
  read: (page: number) => Promise<Page<T>>,
): PagedList<T> {
  const items = ref([]) as Ref<T[]>
  const isLoading = ref(false)
  const hasEnded = ref(false)
  const hasFailed = ref(false)
  const loads = useLifetime()
  let nextPage = 0
  let startsAnew = false

  async function load() {
    const load = loads.renew()
    isLoading.value = true
    hasFailed.value = false
    try {
      const page = await read(nextPage)
      if (load.isOver) return
      items.value = startsAnew ? [...page] : merge(items.value, page)
      hasEnded.value = isLast(page)
      startsAnew = false
      nextPage++
    } catch (failure) {
      if (load.isOver) return
      hasFailed.value = true
      if (!(failure instanceof HttpFailure)) throw failure
    } finally {
      if (!load.isOver) isLoading.value = false
    }
  }

  return reactive({
    items,
    isLoading,
    hasEnded,
    hasFailed,
    async loadMore() {
      if (!isLoading.value && !hasEnded.value) await load()
    },
    refresh() {
      nextPage = 0
      startsAnew = true
      hasEnded.value = false
      return load()
    },
    remove(item: T) {
      items.value = items.value.filter(({ id }) => id !== item.id)
      // All behind it have moved up, one of them into the page that was read last.
      nextPage = Math.max(nextPage - 1, 0)
    },
  }) as PagedList<T>
}

function isLast(page: Page<object>) {
  const [first]: { isLast?: boolean }[] = page
  return !first || !!(page.isLast ?? first.isLast)
}

/**
 * Pages overlap once something was added or taken away. A known item stays the same object, and takes
 * its place in the page.
 */
function merge<T extends { id: unknown }>(items: T[], page: T[]) {
  const known = new Map(items.map((item) => [item.id, item]))
  const added = page.map((item) => known.get(item.id) ?? item)
  return [...items.filter((item) => !added.includes(item)), ...added]
}
