import type { LoadView } from './router'

let begin: () => void
let queue: Promise<unknown> = new Promise<void>((resolve) => (begin = resolve))

/** Fetches a view once the first screen stands, so that it opens off line too. */
export function fetchLater(load: LoadView) {
  // One at a time: the user's own requests come first. What fails is fetched when it is opened.
  queue = queue.then(load).catch(() => undefined)
}

/** The first screen stands. */
export const beginFetching = () => begin()
