import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from '@playwright/test'
import type { Gaps } from '../platform/moods/sparse.ts'
import type { Platform } from '../platform/platform.ts'
import { createSession } from '../platform/rules/session.ts'
import { type Screen, screens } from './screens.ts'
import { expect, test } from './test.ts'

/** What a value that is not there turns into, once it is written. */
const hole = /undefined|null|NaN|Invalid Date|\[object /
/** A start, and what follows it, ask for the same thing a few times. */
const mostRepeats = 4

/** The session comes with the address, which is quicker than the form. */
async function open(page: Page, platform: Platform, screen: Screen) {
  screen.prepare?.(platform.records)
  const person = platform.records.people.find(({ firstname }) => firstname === screen.who)
  const session = person ? `?access_token=${(await createSession(person, 600)).access_token}` : ''
  await page.goto(`/#/demo/be/en/${screen.address}${session}`)
  for (const name of screen.taps ?? []) await page.getByRole('button', { name }).first().click()
}

/** Until the app has stopped asking, or plainly will not. */
async function settle({ requests }: Platform) {
  for (let round = 0, seen = -1; round < 10 && seen < requests.length; round++) {
    seen = requests.length
    await wait(100)
  }
}

async function expectSound(page: Page, platform: Platform) {
  await settle(platform)
  const ways = page.getByRole('button', { disabled: false }).or(page.getByRole('link'))
  await expect(ways.first(), 'a way on').toBeVisible()
  // All that is read out, labels and links too.
  const shown = await page.locator('body').ariaSnapshot()
  expect([shown, await page.title(), page.url()].join('\n')).not.toMatch(hole)
  expect(shown, 'an empty heading').not.toMatch(/- heading \[level=\d\]$/m)

  expect(platform.requestsTo('POST /reports').map(({ body }) => body)).toEqual([])
  const asked = platform.requests.map(({ method, path, query }) => {
    // Its letters are drawn by lot, and may spell anything.
    const known = [...query].filter(([name]) => name !== 'access_token')
    return `${method} ${path}?${new URLSearchParams(known)}`
  })
  expect(asked.filter((one) => hole.test(one))).toEqual([])
  const isStorm = (one: string) => asked.filter((other) => other === one).length > mostRepeats
  expect([...new Set(asked.filter(isStorm))], 'a storm of requests').toEqual([])
}

const gaps: Record<string, Omit<Gaps, 'spared'>> = {
  'bare records': { as: 'absent', keepsNested: false },
  'records full of nulls': { as: 'null', keepsNested: true },
}

// One page for all the screens of a person takes half the time of a page for each.
for (const who of new Set(screens.map((screen) => screen.who))) {
  for (const [name, how] of Object.entries(gaps)) {
    test(`every screen stands on ${name}: ${who}`, async ({ page, platform }) => {
      const own = screens.filter((screen) => screen.who === who)
      test.setTimeout(30_000 + own.length * 3000)
      for (const screen of own) {
        await test.step(screen.name, async () => {
          // So that the app starts anew, and asks for all that the screen needs.
          await page.goto('about:blank')
          platform.reset()
          platform.mood = 'sparse'
          platform.gaps = { ...how, spared: screen.needs ?? [] }
          await open(page, platform, screen)
          await expect(screen.shows(page).first()).toBeVisible()
          await expectSound(page, platform)
        })
      }
    })
  }
}
