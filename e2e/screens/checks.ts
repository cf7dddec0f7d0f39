import type { Page } from '@playwright/test'
import type { Platform } from '../../platform/platform.ts'
import { expect, takeFaults } from '../test.ts'

/** What a value that is not there turns into, once it is written. */
const hole = /undefined|null|NaN|Invalid Date|\[object /
/** A start, and what follows it, ask for the same thing a few times. */
const mostRepeats = 4

export interface Visit {
  page: Page
  platform: Platform
  comeToRest(): Promise<void>
}

/** Whatever the services do: a way on, no hole in a text, no fault, and no storm of requests. */
export async function expectSound({ page, platform, comeToRest }: Visit, since = 0) {
  const ways = page.getByRole('button', { disabled: false }).or(page.getByRole('link'))
  await expect(ways.first(), 'a way on').toBeVisible()
  await comeToRest()
  // All that is read out, labels and links too.
  const shown = await page.locator('body').ariaSnapshot()
  expect([shown, await page.title(), page.url()].join('\n')).not.toMatch(hole)
  expect(shown, 'an empty heading').not.toMatch(/- heading \[level=\d\]$/m)
  expect(takeFaults(platform)).toEqual([])

  const asked = platform.requests
    .slice(since)
    .filter(({ path }) => path !== '/reports')
    .map(({ method, path, query }) => {
      // Its letters are drawn by lot, and may spell anything.
      const known = [...query].filter(([name]) => name !== 'access_token')
      return `${method} ${path}?${new URLSearchParams(known)}`
    })
  expect(asked.filter((one) => hole.test(one))).toEqual([])
  const isStorm = (one: string) => asked.filter((other) => other === one).length > mostRepeats
  expect([...new Set(asked.filter(isStorm))], 'a storm of requests').toEqual([])
}
