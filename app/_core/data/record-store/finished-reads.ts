export interface ReadOptions {
  /** Asks the service, whatever is kept. */
  bypassCache?: boolean
  /** false: the answer is not kept. */
  cacheResponse?: boolean
}

/** Keeps what was read by its address. A read under way counts too, so that two who ask get the same. */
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
