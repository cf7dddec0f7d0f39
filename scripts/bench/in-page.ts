/** Runs in the page before its own scripts. Times count from the start of the page, in ms. */
export const instruments = `{
  performance.setResourceTimingBufferSize(10000)
  const tasks = []
  const observer = new PerformanceObserver((list) => tasks.push(...list.getEntries()))
  observer.observe({ type: 'longtask' })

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

    /** How long each task of more than 50 ms took; browsers tell of no shorter ones. */
    longTasks(since) {
      tasks.push(...observer.takeRecords())
      return tasks
        .filter(({ startTime, duration }) => startTime + duration > since)
        .map(({ duration }) => duration)
    },
  }
}`
