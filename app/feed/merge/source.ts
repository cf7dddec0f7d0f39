import { isEnd, type Page } from '@/_core/paged-list/page'

export interface Reader<T> {
  /** Pages count from 0. Where none tells that it is the last, one that brings nothing new is. */
  read(page: number): Promise<Page<T>>
  keyOf(record: T): unknown
}

export type Source<T extends object> = ReturnType<typeof createSource<T>>

/** One of the lists that the feed is made of, read a page at a time. */
export function createSource<T extends object>({ read, keyOf }: Reader<T>) {
  /** What the last page has left. */
  let buffer: T[] = []
  let page = 0
  let isLast = false
  /** A record comes again in the next page when something was published meanwhile. */
  const brought = new Set<unknown>()
  const isNew = (record: T) => !brought.has(keyOf(record)) && brought.add(keyOf(record))

  const source = {
    /** Taken from the buffer, it waits for its place. */
    current: undefined as T | undefined,
    /** A page is on its way. */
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

    /** Never fails: a source that does not answer has ended, and the others go on. */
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
