/** Code that runs in the page before its own scripts. All times are in ms since the page began to load. */
export const instruments = `{
  performance.setResourceTimingBufferSize(10000)

  /**
   * Records the long tasks or long frames of the page. Returns a function that returns the durations of those
   * that ended after a given time. Browsers report only tasks and frames that take more than 50 ms.
   */
  function watchLong(type) {
    const entries = []
    const observer = new PerformanceObserver((list) => entries.push(...list.getEntries()))
    observer.observe({ type })
    return (since) => {
      entries.push(...observer.takeRecords())
      return entries
        .filter(({ startTime, duration }) => startTime + duration > since)
        .map(({ duration }) => duration)
    }
  }

  window.bench = {
    /**
     * Waits until the callback accepts the element that matches the selector. Calls it before every frame,
     * with null if there is no such element. Throws after a minute.
     */
    async until(selector, isThere) {
      const end = performance.now() + 60000
      do {
        if (performance.now() > end) throw new Error('Waited in vain for ' + selector)
        await new Promise(requestAnimationFrame)
      } while (!isThere(document.querySelector(selector)))
    },

    /** Waits until an element is visible. Returns the time at which the first frame with it was drawn. */
    async drawn(selector) {
      await bench.until(selector, (found) => found?.checkVisibility({ visibilityProperty: true }))
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now()
    },

    /**
     * Waits until the page loads no more scripts. Checks this every 750 ms, because the app begins to preload
     * its other screens half a second after the first one is shown.
     */
    async fetched() {
      const count = () =>
        performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js')).length
      for (let before; before !== count(); ) {
        before = count()
        await new Promise((resolve) => setTimeout(resolve, 750))
      }
    },

    longTasks: watchLong('longtask'),
    longFrames: watchLong('long-animation-frame'),
  }
}`
