import { expect, type Page, type Request } from '@playwright/test'

/** The longest pause that the app makes between an answer and the request that follows from it. */
const longestPause = 100
/** An app that is still asking by then will not stop. */
const mostRounds = 10

/** Pictures, films and the realtime channel hold up no screen. */
const isAwaited = (request: Request) =>
  ['xhr', 'fetch', 'script', 'stylesheet'].includes(request.resourceType()) &&
  !request.url().includes('/social/ws/')

/** The timers of a page end in their order, however busy the machine is. */
const passPauses = (page: Page) =>
  page.evaluate(
    (time) => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, time))),
    longestPause,
  )

/** Follows what a page asks for while it is used, and hands on the way to wait for the end of that. */
export async function watchRequests(
  page: Page,
  use: (comeToRest: () => Promise<void>) => Promise<void>,
) {
  const underWay = new Set<Request>()
  let asked = 0
  function begin(request: Request) {
    if (!isAwaited(request)) return
    underWay.add(request)
    asked++
  }
  const end = (request: Request) => underWay.delete(request)
  const unanswered = () => [...underWay].map((request) => request.url())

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
