export interface ReadOptions {
  /** Sends a request even if the response is cached. */
  bypassCache?: boolean
  /** If false, the response is not cached. */
  cacheResponse?: boolean
}

/**
 * Creates a cache for GET requests, by URL. It includes running requests, so that simultaneous callers share
 * one.
 */
export function createReadCache<T>() {
  const reads = new Map<string, Promise<T>>()

  return {
    clear: () => reads.clear(),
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
