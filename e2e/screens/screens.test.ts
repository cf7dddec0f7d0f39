import type { Gaps } from '../../platform/response-modes/sparse.ts'
import { open } from '../controls.ts'
import { expect } from '../test.ts'
import { expectHealthyScreen, type Visit } from './checks.ts'
import { buttonsOf, openScreen, startFor } from './open.ts'
import type { Screen } from './screen.ts'
import { screens } from './screens.ts'
import { test } from './test.ts'

type Trial = (screen: Screen, visit: Visit) => Promise<void>

const worksWithGaps =
  (gaps: Omit<Gaps, 'kept'>): Trial =>
  async (screen, visit) => {
    const { page, platform } = visit
    platform.responseMode = 'sparse'
    // Also simulate services that return as little as possible, for example no record after a write. One of
    // the two tests with incomplete records is enough for this: the one whose optional fields are absent, not
    // null.
    platform.hasMinimalResponses = gaps.as === 'absent'
    platform.gaps = { ...gaps, kept: screen.requiredFields ?? [] }
    await openScreen(page, platform, screen)
    await expectHealthyScreen(visit)
    expect(platform.requestsTo('POST /reports').map(({ body }) => body)).toEqual([])
  }

/**
 * Requests that always succeed while the other requests of a screen fail, because the app cannot start
 * without them. `start.test.ts` covers their failures.
 */
const requestsOfTheStart = [
  'POST /authorization/v1/oauth/check_token',
  'GET /qln/v1/instance',
  'GET /qln/v1/instance/region/public/language',
  'GET /qln/v1/course',
  'GET /qln/v2/hubs/demo/settings',
]

/**
 * Makes each step towards the screen fail: first with a 500, then with two kinds of wrong bodies. The step
 * must succeed once the services work again.
 */
const recoversFromFailures: Trial = async (screen, visit) => {
  const { page, platform, waitUntilIdle } = visit
  platform.unaffectedRequests = [...requestsOfTheStart, ...(screen.reliableRequests ?? [])]
  const buttons = buttonsOf(page, screen)
  const retry = page.getByRole('button', { name: 'Try Again' }).first()

  for (const [move, goal] of [...buttons, screen.landmark(page).first()].entries()) {
    const button = buttons[move - 1]
    const hasArrived = async () =>
      (await goal.isVisible()) && (goal !== buttons[move] || (await goal.isEnabled()))
    // After each failed request, the user must see the next button or screen, an error or a retry button, and
    // not a blank screen or a spinner.
    const outcome = goal.or(retry).or(page.getByRole('alert')).first()

    async function tryAgain() {
      // The error screen leads only to the previous screen, so open the URL of the tested screen instead.
      if (page.url().includes('/errors/')) await open(page, screen.address)
      else await ((await retry.isVisible()) || !button ? retry : button).click()
    }

    for (const mode of ['down', 'nonsense', 'nonsense'] as const) {
      const since = platform.requests.length
      platform.responseMode = mode
      if (mode === 'nonsense') await tryAgain()
      else await (button ? button.click() : startFor(page, platform, screen))
      await expect(outcome).toBeVisible()
      await expectHealthyScreen(visit, since)
      if (await hasArrived()) break
    }

    platform.responseMode = undefined
    // Several parts of a screen can have failed, each with its own button "Try Again", so tap these one after
    // the other.
    for (let tries = 0; !(await hasArrived()); tries++) {
      expect(tries, 'the screen after "Try Again"').toBeLessThan(5)
      await tryAgain()
      await waitUntilIdle()
      await expect(outcome).toBeVisible()
    }
  }
}

/** Requests that concern only the user themselves, so that the services never refuse them. */
const requestsAboutOneself = [
  'GET /authorization/v1/actuator/health',
  'GET /profile/v3/exists',
  'GET /profile/v3',
  'GET /profile/v2/locations/:list',
  'GET /not/v2/settings',
]

/**
 * Opens the screen while the user has no access to anything, for example because the hub has not approved
 * them yet. The app must not blame the services for that. Later the user has access and returns to the screen.
 */
const waitsForAccess: Trial = async (screen, visit) => {
  const { page, platform, waitUntilIdle } = visit
  const { who, address, reliableRequests = [] } = screen
  platform.unaffectedRequests = [
    ...requestsOfTheStart,
    ...requestsAboutOneself,
    ...reliableRequests,
  ]
  platform.responseMode = 'refused'
  await startFor(page, platform, screen)
  await expectHealthyScreen(visit)
  // Don't wait for this text to disappear, because banners do so by themselves.
  expect(await page.getByText('experiencing instability').count()).toBe(0)

  platform.responseMode = undefined
  await open(page, who === 'visitor' ? 'introduction/welcome' : 'settings')
  await waitUntilIdle()
  await open(page, address)
  for (const button of buttonsOf(page, screen)) await button.click()
  await expect(screen.landmark(page).first()).toBeVisible()
}

const trials: Record<string, Trial> = {
  'opens if optional fields are missing in the records': worksWithGaps({
    as: 'absent',
    keepsNested: false,
  }),
  'opens if optional fields are null in the records': worksWithGaps({
    as: 'null',
    keepsNested: true,
  }),
  'can be loaded again after a response with the status 500 or a wrong body': recoversFromFailures,
  'opens once the user has access, and mentions no outage before': waitsForAccess,
}

for (const [area, rows] of Object.entries(screens)) {
  for (const screen of rows) {
    for (const [name, trial] of Object.entries(trials)) {
      test(`${area}: the screen "${screen.name}" ${name}`, ({ page, platform, waitUntilIdle }) =>
        trial(screen, { page, platform, waitUntilIdle }))
    }
  }
}
