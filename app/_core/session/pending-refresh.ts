/** The maximum time in milliseconds for which requests wait for a token refresh. */
const patience = 15_000

/**
 * Keeps track of whether a token refresh is running, so that requests can wait for the new token. They
 * continue when the refresh succeeds, fails or takes too long. A slow refresh is not aborted, because the
 * refresh token may work only once.
 */
export function createPendingRefresh() {
  let isRunning = false
  let waiting: { promise: Promise<void>; settle(): void } | undefined
  let alarm: ReturnType<typeof setTimeout> | undefined

  function letGo() {
    clearTimeout(alarm)
    waiting?.settle()
    waiting = undefined
  }

  return {
    isRunning: () => isRunning,
    isRefreshing: () => waiting?.promise,
    setIsRefreshing() {
      let settle = () => {}
      isRunning = true
      waiting = { promise: new Promise((resolve) => (settle = resolve)), settle }
      alarm = setTimeout(letGo, patience)
    },
    handleIsRefreshing() {
      isRunning = false
      letGo()
    },
  }
}
