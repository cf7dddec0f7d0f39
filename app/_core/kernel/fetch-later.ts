let begin: () => void
let queue: Promise<unknown> = new Promise<void>((resolve) => (begin = resolve))
let hold: Promise<unknown> | undefined

/** Fetches a view, or what else a screen needs, once the first one stands: it opens off line too. */
export function fetchLater(load: () => Promise<unknown>) {
  // One at a time: the user's own requests come first. What fails is fetched when it is opened.
  queue = queue
    .then(() => hold)
    .then(load)
    .catch(() => undefined)
}

/** A screen that stands but is still empty goes first. */
export const holdFetching = (until: Promise<unknown>) => void (hold = until)

/** Ends once the screen that stands has its content. */
export const screenIsFilled = async () => void (await hold)

/** The first screen stands. A browser test that needs few of the files can do without the rest. */
export function beginFetching() {
  if (!('fetchesNothingAhead' in globalThis)) begin()
}
