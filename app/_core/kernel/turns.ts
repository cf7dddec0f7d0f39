/**
 * Creates a queue for asynchronous work that must not overlap, such as several changes of the same record.
 * Each task starts when the previous one has succeeded or failed.
 */
export function createTurns() {
  let last: Promise<unknown> = Promise.resolve()

  return function inTurn<T>(work: () => Promise<T>): Promise<T> {
    const result = last.then(work)
    last = result.catch(() => undefined)
    return result
  }
}
