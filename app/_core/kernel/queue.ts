/**
 * Creates a queue for writes that must not overtake each other. Each one starts when the previous one has
 * finished, successfully or not.
 */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve()

  return function enqueue<T>(work: () => Promise<T>): Promise<T> {
    const result = last.then(work)
    last = result.catch(() => undefined)
    return result
  }
}
