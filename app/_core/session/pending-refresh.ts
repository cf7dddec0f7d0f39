/** In milliseconds: the whole app waits for a refresh. */
const patience = 15_000

/**
 * The refresh under way. Whoever waits for it is let go when it ends, whatever becomes of it, or when
 * it takes too long. It runs on then: the service may have spent the refresh token already.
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
