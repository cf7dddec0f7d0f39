/*
 * Checks that two windows of one browser agree on who is signed in and on the token. Both belong
 * to one browser context and so share their storage. The `other` fixture signs in the first window
 * before it opens the second, so a test that asks for `other` starts with both ready. The tests
 * about the token move the clock two hours ahead, wake the windows with `visibilitychange` and
 * count the requests for a token.
 */
import type { Page } from '@playwright/test'
import { button, open, tap } from './controls.ts'
import { menuButton } from './landing.ts'
import { as, openAs, signIn, startSignedIn } from './sign-in.ts'
import { expect, disablePrefetch, test as base } from './test.ts'

const grant = 'POST /authorization/v1/oauth/token'

/** Adds a second window of the same browser. Noor is signed in to both windows. */
const test = base.extend<{ other: Page }>({
  other: async ({ page }, use) => {
    await page.clock.install()
    await startSignedIn(page)
    const other = await page.context().newPage()
    await disablePrefetch(other)
    await other.clock.install()
    await open(other, 'settings/profile/main')
    // Waits until the second window shows its user, so that no test acts while it is still
    // starting.
    await expect(other.getByLabel('First Name')).toHaveValue('Noor')
    await use(other)
  },
})

test('after a log-out in one window, the next user is signed in to both windows', async ({
  page,
  other,
}) => {
  await menuButton(page).click()
  await tap(page, 'Log out')
  await expect(button(other, 'Log In')).toBeVisible()
  await tap(page, 'Login')
  await signIn(page, as('tomas'))
  await expect(menuButton(other)).toBeVisible()
  await open(other, 'settings/profile/main')
  await expect(other.getByLabel('First Name')).toHaveValue('Tomas')
})

test('a URL that signs in another member changes the user in the other window too, which keeps its screen', async ({
  page,
  other,
}) => {
  await openAs(page, 'Tomas', 'feed')
  // The second window is still on the profile screen of the fixture. Nothing navigates it, so the
  // new name must arrive by itself.
  await expect(other.getByLabel('First Name')).toHaveValue('Tomas')
})

test('two windows share one refresh of their token', async ({ page, other, platform }) => {
  platform.answer(grant, { status: 400 })
  // Lets one refresh succeed, 300 ms late, while further ones get status 400. The delay gives the
  // other window time to wake up during the refresh.
  platform.answer(grant, { delay: 300, times: 1 })
  const later = Date.now() + 2 * 3600_000
  for (const one of [page, other]) await one.clock.setSystemTime(later)
  const wake = () => void document.dispatchEvent(new Event('visibilitychange'))
  await Promise.all([page.evaluate(wake), other.evaluate(wake)])
  await open(other, 'feed')
  await expect(menuButton(other)).toBeVisible()
  await open(page, 'settings/profile/main')
  await expect(page.getByLabel('First Name')).toHaveValue('Noor')
  // Counts the sign-in as well as the refresh. If each window refreshed for itself, there would be
  // 3.
  expect(platform.requestsTo(grant)).toHaveLength(2)
})

test('a window that is suspended while it refreshes the token does not block the other one', async ({
  page,
  other,
  platform,
}) => {
  // Both windows share one clock, so a test cannot suspend only one. Instead, let a page without the app take
  // the lock of the token refresh, and never release it.
  await other.goto('/cannot-start.html')
  const fallAsleep = () =>
    new Promise((sleeps) => {
      // The outer promise resolves inside the callback, so `evaluate` returns only when the lock
      // is held. The inner promise never settles, which keeps the lock taken.
      void navigator.locks.request('session-refresh', () => new Promise(() => sleeps(true)))
    })
  await other.evaluate(fallAsleep)
  await page.clock.setSystemTime(Date.now() + 2 * 3600_000)
  await page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))
  await page.clock.fastForward(11_000)
  await expect.poll(() => platform.requestsTo(grant).length).toBe(2)
})
