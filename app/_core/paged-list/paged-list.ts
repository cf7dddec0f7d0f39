import { computed, reactive, ref, type Ref } from 'vue'
import { HttpFailure } from '../http/request'
import { useLifetime } from '../kernel/lifetime'
import { reportFault } from '../reports/report-fault'
import { failureText } from '../ui/failure-text'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { isEnd, merge, type Page, pagingOf } from './page'

/** What `NextPage` needs of a list, however it comes by its items. */
export interface GrowingList {
  readonly isLoading: boolean
  /** No page follows. */
  readonly hasEnded: boolean
  /** The last page that was asked for did not come; `loadMore` asks again. */
  readonly hasFailed: boolean
  /** Reads the next page, if there is one and none is on its way. */
  loadMore(): Promise<void>
}

export interface PagedList<T> extends GrowingList {
  /** The pages read so far. What the user adds can be put in, too. */
  items: T[]
  /** How many there are in all; unknown until the service has told it, or the list has ended. */
  readonly total: number | undefined
  /** Starts anew. What is there stays until the first page takes its place. */
  refresh(): Promise<void>
  /** For an item that is gone at the service as well. */
  remove(item: T): void
}

type Read<T> = (page: number) => Promise<Page<T>>

/**
 * The list behind everything that grows while the user scrolls. Pages count from 0, and items are told
 * apart by their `id` unless the list names another key:
 *
 *     const news = usePagedList((page) => HubsNews.query({ hubsSlug, limit: 20, page }))
 *     const found = usePagedList(search, ({ type, id }) => `${type} ${id}`)
 *
 * A `<NextPage :list="news" />` below the items reads them as the user comes near.
 */
export function usePagedList<T extends { id: unknown }>(read: Read<T>): PagedList<T>
export function usePagedList<T extends object>(
  read: Read<T>,
  keyOf: (item: T) => unknown,
): PagedList<T>
export function usePagedList<T extends { id?: unknown }>(
  read: Read<T>,
  keyOf = (item: T) => item.id,
) {
  const items = ref([]) as Ref<T[]>
  const toldTotal = ref<number>()
  const isLoading = ref(false)
  const hasEnded = ref(false)
  const hasFailed = ref(false)
  const loads = useLifetime()
  /** The keys that pages have brought. What was put in by hand is new when its page comes. */
  const brought = new Set<unknown>()
  let pagesRead = 0
  let nextPage = 0
  let startsAnew = false

  async function load() {
    const load = loads.renew()
    const number = nextPage
    isLoading.value = true
    hasFailed.value = false
    try {
      const page = await read(number)
      if (!load.isOver) take(page, number)
    } catch (failure) {
      if (load.isOver) return
      hasFailed.value = true
      // The old items stay, and `NextPage` tells of it out of sight, below them.
      if (startsAnew && items.value.length > 0) FeedbackNotifications().error(failureText())
      if (!(failure instanceof HttpFailure)) reportFault(failure, 'paged list')
    } finally {
      if (!load.isOver) isLoading.value = false
    }
  }

  function take(page: Page<T>, number: number) {
    const keys = page.map(keyOf)
    const { total } = pagingOf(page)
    // One that is read again brings nothing new, and others follow.
    const hasNew = number < pagesRead || keys.some((key) => !brought.has(key))

    // Else all stays in its place.
    if (startsAnew || hasNew) items.value = merge(startsAnew ? [] : items.value, page, keyOf)
    toldTotal.value = total ?? (startsAnew ? undefined : toldTotal.value)
    hasEnded.value = isEnd(page, number, hasNew)
    startsAnew = false
    for (const key of keys) brought.add(key)
    pagesRead = Math.max(pagesRead, number + 1)
    // Unless `remove` has turned back meanwhile.
    if (nextPage === number) nextPage++
  }

  return reactive({
    items,
    total: computed(() => {
      const { length } = items.value
      if (hasEnded.value) return length
      return toldTotal.value === undefined ? undefined : Math.max(toldTotal.value, length)
    }),
    isLoading,
    hasEnded,
    hasFailed,
    async loadMore() {
      if (!isLoading.value && !hasEnded.value) await load()
    },
    refresh() {
      nextPage = pagesRead = 0
      brought.clear()
      startsAnew = true
      hasEnded.value = false
      return load()
    },
    remove(item: T) {
      const others = items.value.filter((other) => keyOf(other) !== keyOf(item))
      if (toldTotal.value) toldTotal.value -= items.value.length - others.length
      items.value = others
      // All behind it have moved up, one of them into the page that was read last.
      nextPage = Math.max(nextPage - 1, 0)
    },
  }) as PagedList<T>
}
