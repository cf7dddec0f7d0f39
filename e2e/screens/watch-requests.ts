import { expect, type Page, type Request } from '@playwright/test'

/** The longest time (ms) that the app waits between a response and a request that results from it. */
const longestPause = 100
/**
 * How many times the tests wait for further requests of the app. If it still sends some after that, it is
 * assumed to do so endlessly.
 */
const mostRounds = 10

/**
 * Whether the tests wait until this request has ended. They ignore pictures, videos and the realtime
 * connection, because no screen waits for them.
 */
const isAwaited = (request: Request) =>
  ['xhr', 'fetch', 'script', 'stylesheet'].includes(request.resourceType()) &&
  !request.url().includes('/social/ws/')

/**
 * Waits for the time in which the app may send a further request. The timer runs in the page and not in the
 * test, because the timers of a page fire in order, however busy the machine is.
 */
const passPauses = (page: Page) =>
  page.evaluate(
    (time) => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, time))),
    longestPause,
  )

/**
 * Tracks the requests of a page while `use` runs. Passes `use` a function that waits until there are no more.
 */
export async function watchRequests(
  page: Page,
  use: (waitUntilIdle: () => Promise<void>) => Promise<void>,
) {
  const pending = new Set<Request>()
  let asked = 0
  function begin(request: Request) {
    if (!isAwaited(request)) return
    pending.add(request)
    asked++
  }
  const end = (request: Request) => pending.delete(request)
  const unanswered = () => [...pending].map((request) => request.url())

  page.on('request', begin).on('requestfinished', end).on('requestfailed', end)
  await use(async () => {
    for (let round = 0, seen = -1; round < mostRounds && seen < asked; round++) {
      await expect.poll(unanswered, { intervals: [10] }).toEqual([])
      seen = asked
      await passPauses(page)
    }
  })
  page.off('request', begin).off('requestfinished', end).off('requestfailed', end)
}
