export interface ReadOptions {
  /** If true, a request is sent even if its response is in the cache. */
  bypassCache?: boolean
  /** If false, the response is not stored in the cache. */
  cacheResponse?: boolean
}

/**
 * Creates a cache for the responses to GET requests, by URL. If several callers need the same URL at the same
 * time, only one request is sent. Failed requests are not cached.
 */
export function createFinishedReads<T>() {
  const reads = new Map<string, Promise<T>>()

  return {
    forget: () => reads.clear(),
    all: () => [...reads.values()],
    read(address: string, options: ReadOptions, ask: () => Promise<T>): Promise<T> {
      const known = reads.get(address)
      if (known && !options.bypassCache) return known

      const answer = ask()
      if (options.cacheResponse === false) return answer
      reads.set(address, answer)
      answer.catch(() => {
        if (reads.get(address) === answer) reads.delete(address)
      })
      return answer
    },
  }
}
