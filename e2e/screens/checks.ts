import type { Page } from '@playwright/test'
import type { Platform } from '../../platform/platform.ts'
import { expect, takeErrors } from '../test.ts'

/**
 * Matches text that the app shows or sends by mistake if a value is missing, such as "undefined" or "NaN".
 */
const missingValue = /undefined|null|NaN|Invalid Date|\[object /
/**
 * How often the app may send the same request during a visit to a screen. More repeats fail the test. The
 * limit is above 1 because the start of the app repeats some requests.
 */
const mostRepeats = 4

export interface Visit {
  page: Page
  platform: Platform
  waitUntilIdle(): Promise<void>
}

/**
 * Checks what must hold however the services misbehave: the user can go on, no text shows a missing value,
 * the app has reported no error, and it does not repeat a request endlessly.
 */
export async function expectHealthyScreen({ page, platform, waitUntilIdle }: Visit, since = 0) {
  const controls = page.getByRole('button', { disabled: false }).or(page.getByRole('link'))
  await expect(controls.first(), 'a way on').toBeVisible()
  await waitUntilIdle()
  // Search the accessibility snapshot for missing values, because it also contains the labels and links that
  // only screen readers read out.
  const shown = await page.locator('body').ariaSnapshot()
  expect([shown, await page.title(), page.url()].join('\n')).not.toMatch(missingValue)
  expect(shown, 'an empty heading').not.toMatch(/- heading \[level=\d\]$/m)
  expect(takeErrors(platform)).toEqual([])

  const asked = platform.requests
    .slice(since)
    .filter(({ path }) => path !== '/reports')
    .map(({ method, path, query }) => {
      // Ignore the access token in the URL: its random letters may contain "NaN", which would look like a
      // missing value.
      const known = [...query].filter(([name]) => name !== 'access_token')
      return `${method} ${path}?${new URLSearchParams(known)}`
    })
  expect(asked.filter((one) => missingValue.test(one))).toEqual([])
  const isStorm = (one: string) => asked.filter((other) => other === one).length > mostRepeats
  expect([...new Set(asked.filter(isStorm))], 'a storm of requests').toEqual([])
}
