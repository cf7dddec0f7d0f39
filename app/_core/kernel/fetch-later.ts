let begin: () => void
let queue: Promise<unknown> = new Promise<void>((resolve) => (begin = resolve))

/** Fetches a view, or what else a screen needs, once the first one stands: it opens off line too. */
export function fetchLater(load: () => Promise<unknown>) {
  // One at a time: the user's own requests come first. What fails is fetched when it is opened.
  queue = queue.then(load).catch(() => undefined)
}

/** The first screen stands. */
export const beginFetching = () => begin()
