import type { Page } from '@playwright/test'
import { test as base, failOnFaults, fetchNothingAhead } from '../test.ts'
import { watchRequests } from './rest.ts'

interface ForTest {
  /** Ends once the app has its answers, has shown them and asks for nothing more. */
  comeToRest(): Promise<void>
}

/**
 * The table starts the app hundreds of times, so its tests take turns on one page: with the files at
 * hand, a start is less than half the work. They may not route it, take it off line or set its clock.
 */
export const test = base.extend<ForTest, { keptPage: Page }>({
  keptPage: [
    async ({ browser }, use) => {
      const page = await browser.newPage()
      await fetchNothingAhead(page)
      // Each start is the first on this phone.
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
    // What the last test has left there asks for nothing more.
    await page.goto('about:blank')
    platform.reset()
    await failOnFaults(page, platform, use)
  },

  comeToRest: ({ page }, use) => watchRequests(page, use),
})
