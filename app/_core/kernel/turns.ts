/** For writes that must not overtake each other: each begins when the one before has ended, well or not. */
export function createTurns() {
  let last: Promise<unknown> = Promise.resolve()

  return function inTurn<T>(work: () => Promise<T>): Promise<T> {
    const result = last.then(work)
    last = result.catch(() => undefined)
    return result
  }
}
