import { gate } from '../platform/requests.ts'
import { messages, openRoom } from './chat.ts'
import { button, link, open, tap } from './controls.ts'
import { findCourse, menuButton } from './landing.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

/*
 * The member's profile, the hub's settings and its networks may load late, or only at the second attempt.
 * Everything that depends on them must still appear.
 */

const reads = {
  profile: 'GET /profile/v3',
  settings: 'GET /qln/v2/hubs/demo/settings',
  networks: 'GET /qln/v2/hubs/demo/socialnetworks',
  permissions: 'GET /qln/v2/hubs/demo/socialnetworks/:network/participants/me',
}

/**
 * A time (ms) after which the app starts without the profile, the settings or the networks if they have not
 * loaded.
 */
const longerThanStart = 6000

for (const [what, read] of Object.entries(reads)) {
  for (const how of ['is answered late', 'fails at first']) {
    test(`a member sees the whole menu, the courses, the chat and the programmes, even if the request for the ${what} ${how}`, async ({
      page,
      platform,
    }) => {
      const { until, release } = gate()
      platform.answer(read, how === 'is answered late' ? { until } : { status: 503 })
      await page.clock.install()
      await openAs(page, 'Noor', 'feed')
      await expect.poll(() => platform.requestsTo(read)).not.toHaveLength(0)
      await page.clock.runFor(longerThanStart)
      await expect(menuButton(page)).toBeVisible()
      release()
      platform.answers = []
      await page.clock.runFor(longerThanStart)

      await menuButton(page).click()
      const menu = page.getByRole('navigation', { name: 'Menu' })
      for (const name of [
        /^Noor Claessens/,
        'Programs',
        'The corridor',
        'Dementia circle',
        'News',
      ]) {
        await expect(link(menu, name)).toBeVisible()
      }
      await link(menu, 'Feed').click()
      await expect(await findCourse(page, 'first-aid')).toBeVisible()

      await tap(page, 'Chat')
      await openRoom(page, 'Tomas')
      await expect(messages(page).and(page.locator('.is-own'))).not.toHaveCount(0)
      await open(page, 'programs/')
      await expect(button(page, 'Your week in balance')).toBeVisible()
      await expect(page.getByText('on behalf of Noor')).toHaveCount(0)
    })
  }
}

test('a profile that loads late changes the language of the app, and keeps what is being typed', async ({
  page,
  platform,
}) => {
  platform.records.people.find(({ firstname }) => firstname === 'Noor')!.defaultLanguage = 'nl'
  const first = gate()
  platform.answer(reads.profile, { until: first.until })
  await page.clock.install()
  await openAs(page, 'Noor', 'chat')
  await expect.poll(() => platform.requestsTo(reads.profile)).not.toHaveLength(0)
  await page.clock.runFor(longerThanStart)
  const field = page.getByRole('searchbox')
  await field.fill('Tom')
  first.release()
  await expect(page.locator('html')).toHaveAttribute('lang', 'nl')
  await expect(field).toHaveValue('Tom')
  const hubLanguage = () =>
    platform.requestsTo('GET /qln/v1/instance').at(-1)?.headers['x-orvn-language']
  await expect.poll(hubLanguage).toBe('nl')
  await tap(page, 'Instellingen')
  await expect(page).toHaveURL(/\/demo\/be\/nl\/settings/)

  // Meanwhile the member has chosen another language on another device.
  platform.records.people.find(({ firstname }) => firstname === 'Noor')!.defaultLanguage = 'fr'
  const second = gate()
  platform.answer(reads.profile, { until: second.until })
  await page.reload()
  await expect(button(page, 'Instellingen')).toBeVisible()
  second.release()
  await expect(page).toHaveURL(/\/demo\/be\/fr\/settings/)
})
