/** How long requests wait for a token refresh, in milliseconds. */
const maxWait = 15_000

/**
 * Tracks the running token refresh. Waiting requests continue when it succeeds, fails or takes too long. A
 * slow refresh is not aborted, because the service may already have used up the refresh token.
 */
export function createPendingRefresh() {
  let isRunning = false
  let waiting: { promise: Promise<void>; settle(): void } | undefined
  let alarm: ReturnType<typeof setTimeout> | undefined

  function resolveWaiting() {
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
      alarm = setTimeout(resolveWaiting, maxWait)
    },
    handleIsRefreshing() {
      isRunning = false
      resolveWaiting()
    },
  }
}
