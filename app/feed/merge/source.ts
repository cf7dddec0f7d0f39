import { isEnd, type Page } from '@/_core/paged-list/page'

export interface Reader<T> {
  /**
   * Page numbers start at 0. If no page reports that it is the last, the first page without new records is.
   */
  read(page: number): Promise<Page<T>>
  keyOf(record: T): unknown
}

export type Source<T extends object> = ReturnType<typeof createSource<T>>

/** One of the lists that the feed consists of. It is read page by page. */
export function createSource<T extends object>({ read, keyOf }: Reader<T>) {
  /** The records of the last page that have not been used yet. */
  let buffer: T[] = []
  let page = 0
  let isLast = false
  /**
   * The keys of all records so far. A record is repeated in the next page if something was published
   * meanwhile.
   */
  const brought = new Set<unknown>()
  const isNew = (record: T) => !brought.has(keyOf(record)) && brought.add(keyOf(record))

  const source = {
    /** The next record to place in the feed. It has been taken from the buffer. */
    current: undefined as T | undefined,
    /** Whether a page is being loaded. */
    pending: false,

    needsPage: () => !isLast && buffer.length === 0,
    hasWaiting: () => Boolean(source.current) || buffer.length > 0,
    hasEnded: () => isLast && !source.hasWaiting(),

    refill() {
      source.current ??= buffer.shift()
    },

    take() {
      const record = source.current!
      source.current = undefined
      return record
    },

    /** Never fails: a source whose request fails counts as ended, and the others continue. */
    async readPage() {
      source.pending = true
      const answer = await read(page).catch((): Page<T> => [])
      buffer = answer.filter(isNew)
      isLast = isEnd(answer, page++, buffer.length > 0)
      source.pending = false
    },
  }
  return source
}
