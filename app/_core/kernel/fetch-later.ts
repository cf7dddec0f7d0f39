let begin: () => void
let queue: Promise<unknown> = new Promise<void>((resolve) => (begin = resolve))
let hold: Promise<unknown> | undefined

/**
 * Loads a file that a later screen needs in the background, so that the screen opens quickly and also
 * offline. This begins after the first screen is shown.
 */
export function fetchLater(load: () => Promise<unknown>) {
  // Load the files one after the other, so that the user's own requests stay fast. Ignore failures: the file
  // is requested again when its screen opens.
  queue = queue
    .then(() => hold)
    .then(load)
    .catch(() => undefined)
}

/**
 * Pauses the loading of files for later screens until the given promise resolves, so that the current screen
 * gets its content first.
 */
export const holdFetching = (until: Promise<unknown>) => void (hold = until)

/**
 * Waits until the current screen has loaded its content. The screen must have passed the promise for that to
 * `holdFetching`.
 */
export const screenIsFilled = async () => void (await hold)

/**
 * Starts to load the files for later screens. Call this when the first screen is shown. Browser tests can set
 * the global `fetchesNothingAhead` to prevent it.
 */
export function beginFetching() {
  if (!('fetchesNothingAhead' in globalThis)) begin()
}
