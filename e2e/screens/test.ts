import type { Page } from '@playwright/test'
import { test as base, failOnErrors, disablePrefetch } from '../test.ts'
import { watchRequests } from './watch-requests.ts'

interface ForTest {
  /** Resolves when all responses have arrived and the app sends no more requests. */
  waitUntilIdle(): Promise<void>
}

/**
 * Runs the tests of a worker on one shared page. They start the app hundreds of times, and a start takes less
 * than half the time if its files are cached. So that they do not affect each other, these tests must not set
 * routes, the offline mode or the clock of the page.
 */
export const test = base.extend<ForTest, { keptPage: Page }>({
  keptPage: [
    async ({ browser }, use) => {
      const page = await browser.newPage()
      await disablePrefetch(page)
      // Clear the storage, so that each start is like the first one on a device.
      await page.addInitScript(() => {
        if (location.protocol === 'about:' || window !== top) return
        localStorage.clear()
        sessionStorage.clear()
      })
      await use(page)
      await page.close()
    },
    { scope: 'worker' },
  ],

  page: async ({ keptPage: page, platform }, use) => {
    // Close the app of the last test, so that it sends no more requests.
    await page.goto('about:blank')
    platform.reset()
    await failOnErrors(page, platform, use)
  },

  waitUntilIdle: ({ page }, use) => watchRequests(page, use),
})
