/** Code that runs in the page before its own scripts. All times are in ms since the page began to load. */
export const instruments = `{
  performance.setResourceTimingBufferSize(10000)

  /** How long each took that took more than 50 ms; browsers tell of no shorter ones. */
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
    /** Looks before every frame. */
    async until(selector, isThere) {
      const end = performance.now() + 60000
      do {
        if (performance.now() > end) throw new Error('Waited in vain for ' + selector)
        await new Promise(requestAnimationFrame)
      } while (!isThere(document.querySelector(selector)))
    },

    /** When the first frame that holds it was drawn. */
    async drawn(selector) {
      await bench.until(selector, (found) => found?.checkVisibility({ visibilityProperty: true }))
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now()
    },

    /** Ends when no more scripts come. The app begins to fetch them half a second after its start. */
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
