/*
 * Checks the feed, its menu and its tabs in a browser, with `platform` supplying the records and
 * answers. Most tests arrange records, failures or delays first, then sign in, since signing in
 * loads the feed. A reload stands for a restart of the app. Tests about timing hold a request
 * back, check the page in between, and then release it. The locators at the top are evaluated anew
 * at each use, so they follow the feed when its rows are replaced.
 */
import type { Page } from '@playwright/test'
import { gate } from '../platform/requests.ts'
import { title } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { findCourse, menuButton, scrollFeedTo } from './landing.ts'
import { as, openAs, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'
import { swipe } from './touch.ts'

const entries = 'GET /social/v1/instances/threads'
const courseSettings = /\/courses\/[^/]+\/settings/
const rows = (page: Page, type?: string) =>
  page.locator(type ? `.feed-row[data-type=${type}]` : '.feed-row')
/**
 * Matches nothing while the feed still has a `.next-page` element, so scrolling to this locator
 * can finish only once the last page has loaded.
 */
const end = (page: Page) => page.locator('.feed:not(:has(.next-page)) > :last-child')

test('a member finds all that is new in one list, and opens a course and a programme', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  await expect(rows(page)).toHaveCount(21)
  // Rows load and render their content only when they come into view.
  await expect(page.getByRole('link', { name: 'Complete your biography' })).toBeVisible()
  await expect(rows(page, 'COURSE').first()).toContainText('4 of 11')
  await expect(rows(page, 'COURSE').last()).toBeEmpty()

  await scrollFeedTo(page, end(page))
  // Comparing with the number of records shows that paging neither drops nor repeats a news item.
  await expect(rows(page, 'NEWS')).toHaveCount(platform.records.news.length)
  await expect(rows(page, 'EVENT').getByText('Live from the night shift')).toHaveCount(1)
  await expect(rows(page, 'SOCIAL').getByText('compression stockings')).toHaveCount(1)
  await expect(rows(page, 'PROGRAM').first().getByRole('button')).toHaveText('Answer Policy')

  const course = await findCourse(page, 'medication-safety')
  await course.getByRole('link', { name: 'Next step' }).click()
  await expect(page).toHaveURL(/\/medication-safety\/classroom\/\d+$/)

  await page.goBack()
  const program = rows(page, 'PROGRAM').first()
  await scrollFeedTo(page, program)
  await program.getByRole('button').click()
  await expect(page).toHaveURL(/programs\/.*41-research/)
})

test('the feed shows its first rows before a slow profile has loaded, and does not move them afterwards', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  // Set after signing in, so that the delay affects the reload and not the sign-in.
  platform.answer('GET /profile/v3', { delay: 4000 })
  await page.reload()
  const profile = page.waitForResponse(/profile\/v3/)
  await expect(rows(page)).toHaveCount(21)
  const moved = await movedWithin(page, '.feed > :not(.next-page)')
  // The plain string is settled from the start, but `race` prefers the earlier item if both are.
  // The result is therefore 'not there' only if the profile was still loading after the layout was
  // measured.
  expect([await moved(), await Promise.race([profile, 'not there'])]).toEqual([[], 'not there'])
  await profile
  // The recorded shifts accumulate, so this covers the whole time since the reload, including the
  // arrival of the profile.
  expect(await moved()).toEqual([])
})

test('after a restart, the feed also has the care programmes that are not answered yet', async ({
  page,
}) => {
  await startSignedIn(page)
  await page.reload()
  await expect(rows(page)).toHaveCount(21)
  await expect(rows(page, 'PROGRAM')).not.toHaveCount(0)
})

test('after a restart, the feed begins with a course that is open to everybody', async ({
  page,
}) => {
  await startSignedIn(page, as('lucas'))
  await page.reload()
  await expect(rows(page)).toHaveCount(21)
  await expect(rows(page).first().locator('[data-course=first-aid]')).toBeVisible()
})

test('the feed does not say that it is empty before the settings of the courses have loaded', async ({
  page,
  platform,
}) => {
  // Keeps one course and empties the other sources, so the feed has nothing to show until the
  // settings of that course arrive.
  platform.records.courses.splice(1)
  Object.assign(platform.records, { entries: [], news: [], events: [], executions: [] })
  const release = await delayRequests(page, courseSettings)
  await startSignedIn(page, as('lucas'))
  // Waits until no further page is expected. Before that, the missing message about an empty feed
  // would prove little.
  await expect(page.locator('.feed .next-page')).toHaveCount(0)
  await expect(page.getByText('Your feed is currently empty')).toHaveCount(0)
  release()
  await expect(page.getByRole('heading', { name: 'First aid on the ward' })).toBeVisible()
})

test('the icons are shown together with the first rows of the feed, without loading the full icon set', async ({
  page,
}) => {
  const files: string[] = []
  // Listens before signing in, because requests sent earlier would not be recorded.
  page.on('request', (request) => files.push(request.url()))
  await startSignedIn(page)
  await expect(rows(page)).toHaveCount(21)
  const bars = page.locator('.fa-bars').first()
  expect(await bars.evaluate((icon) => getComputedStyle(icon, '::before').content)).toMatch(/./)
  expect(files.filter((file) => /icons-|fa-solid/.test(file))).toEqual([])
})

test("the menu opens even if its button was tapped before the menu's code and the first rows of the feed had loaded", async ({
  page,
}) => {
  let release!: () => void
  // The Promise constructor runs its function at once, so `release` is set before anything can
  // call it. The `!` above tells the compiler so.
  const isReleased = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/ion-menu-*.js', (route) => isReleased.then(() => route.continue()))
  // A handler that does nothing leaves the request pending, so the entries do not arrive during
  // this test.
  await page.route('**/instances/threads?*', () => {})
  await startSignedIn(page)
  await menuButton(page).click()
  // The button is not tapped again: the first tap has to take effect once the code arrives.
  release()
  await page.getByRole('link', { name: 'Responders' }).click()
  await expect(title(page)).toHaveText('Emergency team - Responders')
})

test('a member chooses the network to write in, and finds the post there', async ({ page }) => {
  await startSignedIn(page)
  await page.getByRole('img', { name: 'Create Post' }).click()
  // The member has read-only access to this network, so she cannot choose it for a post.
  await expect(page.getByRole('button', { name: 'Dementia circle' })).toBeHidden()
  await page.getByRole('button', { name: 'Emergency team' }).click()
  await page.getByLabel('What do you want to share?').fill('The bag is packed again.')
  await page.getByRole('button', { name: 'Publish' }).click()

  await menuButton(page).click()
  await page.getByRole('link', { name: 'Responders' }).click()
  await expect(title(page)).toHaveText('Emergency team - Responders')
  await expect(page.getByText('The bag is packed again.')).toBeVisible()
})

test('the feed leaves out the events if they fail to load, and a refresh discards a page of entries that is still loading', async ({
  page,
  platform,
}) => {
  platform.answer('GET /qln/v2/hubs/demo/events', { status: 503 })
  const secondPage = /instances\/threads\?page=1/
  const release = await delayRequests(page, secondPage)
  // Starts waiting before the sign-in, so that the request cannot be missed. Pages count from 0,
  // so `page=1` is the second.
  const asked = page.waitForRequest(secondPage)
  await startSignedIn(page)
  // Index 20 is the last of the 21 first rows. Bringing `.next-page` into view after it makes the
  // feed ask for the next page.
  await scrollFeedTo(page, rows(page).nth(20))
  await page.locator('.next-page').scrollIntoViewIfNeeded()
  await asked
  await expect(rows(page, 'EVENT')).toHaveCount(0)

  const [newest] = platform.records.entries
  const fresh = { token: 'fresh', body: 'Just now.', publishedAt: new Date().toISOString() }
  // The copy needs its own token and body to count as another post, and the current time to count
  // as the latest.
  platform.records.entries.push({ ...newest!, ...fresh })
  await pull(page)
  await expect(rows(page).nth(1)).toContainText('Just now.')
  // The old second page arrives only now, after the refresh, when its entries no longer belong to
  // the list.
  release()
  await scrollFeedTo(page, end(page))
  const texts = await rows(page, 'SOCIAL')
    .locator('.entry:not(.is-repost) > .entry__body')
    .allTextContents()
  expect(texts.length).toBeGreaterThan(21)
  // A set drops repeated texts, so a list such as A, B, A would be compared with A, B and fail.
  expect(texts).toEqual([...new Set(texts)])
})

test('the feed reloads for each new care programme, and when the member gets access to a network', async ({
  page,
  platform,
}) => {
  // Counts requests for page 0, since each reload of the feed starts there while scrolling asks
  // for higher pages.
  const firstPages = () =>
    platform.requestsTo(entries).filter(({ query }) => query.get('page') === '0').length
  const { networks } = platform.records.members[0]!
  // Removed before the sign-in and put back after it, so that the member gains the network while
  // the feed is open.
  delete networks[32]
  await startSignedIn(page)
  await expect(rows(page)).toHaveCount(21)
  networks[32] = {}
  // Pushes again for as long as the result is 0, so the test does not depend on the first push
  // having an effect.
  await expect.poll(() => platform.push({ event: 'SYSTEM_SOCIAL_INVITED', data: {} })).not.toBe(0)
  // Wait for the banner about the new network. By then, the permissions for all networks of the member have
  // loaded.
  await expect(page.getByRole('alert').first()).toBeVisible()
  await expect.poll(firstPages).toBe(2)
  expect(platform.requestsTo(entries).at(-1)?.query.getAll('instances').join()).toContain('502')

  // Two first pages have been requested so far, so the two pushes must bring the count to 3 and
  // then 4. Waiting for the rows lets one reload finish before the next push.
  for (const count of [3, 4]) {
    platform.push({ event: 'SYSTEM_CHAIN_NEW_EXECUTION', data: {} })
    await expect.poll(firstPages).toBe(count)
    await expect(rows(page)).toHaveCount(21)
  }
  expect(firstPages()).toBe(4)
})

test('a network that loads late neither empties the feed nor changes its scroll position', async ({
  page,
  platform,
}) => {
  const permission = (network: number) =>
    `GET /qln/v2/hubs/demo/socialnetworks/${network}/participants/me`
  for (const network of [32, 33]) platform.answer(permission(network), { status: 503 })
  // Lets the test run the timers of the app in steps of a second, instead of waiting for its next
  // attempt to get the permission.
  await page.clock.install()
  await startSignedIn(page)
  await expect(rows(page)).toHaveCount(21)

  /**
   * Makes the requests for the member's permission in a network succeed. Resolves when the feed then requests
   * the entries of this network.
   */
  async function releasePermission(network: number, instance: string) {
    // Removes only the failure for this network; the other one continues to fail until its own
    // turn.
    platform.answers = platform.answers.filter(({ request }) => request !== permission(network))
    await expect(async () => {
      await page.clock.runFor(1000)
      const instances = platform.requestsTo(entries).at(-1)!.query.getAll('instances')
      expect(instances.join()).toContain(instance)
    }).toPass({ intervals: [50] })
  }
  const read = page.locator('#read')
  // Holds back the entries, so that the test can look at the feed while its reload is under way.
  const { until, release } = gate()
  platform.answer(entries, { until })
  // The id sits on the element itself. If the feed builds the row anew, `#read` no longer finds
  // it.
  await rows(page)
    .first()
    .evaluate((row) => (row.id = 'read'))
  await releasePermission(32, '502')
  await expect(read).toBeInViewport()
  release()
  // The member is still at the top, so the reload may replace the rows there.
  await expect(read).not.toBeAttached()

  await expect(rows(page)).toHaveCount(21)
  // Now the member reads the thirteenth row. This time the marked element must stay, in view at
  // first and still attached after scrolling on to the thirty-first row.
  await rows(page)
    .nth(12)
    .evaluate((row) => (row.scrollIntoView(), (row.id = 'read')))
  await releasePermission(33, '503')
  await expect(read).toBeInViewport()
  await scrollFeedTo(page, rows(page).nth(30))
  await expect(read).toBeAttached()
})

test('the feed of a hub without content says that it is empty', async ({ page, platform }) => {
  Object.assign(platform.records, { news: [], events: [], entries: [], executions: [] })
  for (const course of platform.records.courses) course.visible = false
  await startSignedIn(page)
  await expect(page.getByText('Your feed is currently empty')).toBeVisible()

  // Without courses, the feed shows no placeholder course. Without networks, it requests no entries.
  platform.records.courses.length = 0
  platform.records.members[0]!.networks = {}
  // Clears the log, so that the check below sees only requests made after the reload.
  platform.requests = []
  await page.reload()
  await expect(page.getByText('Your feed is currently empty')).toBeVisible()
  expect(platform.requestsTo(entries)).toEqual([])
})

test('the menu has no links to sections that the hub disables or feeds that the member cannot read', async ({
  page,
  platform,
}) => {
  const { networks } = platform.records.members[0]!
  networks[33]!.role = { ...networks[33]!.role!, readPolicy: 'NONE' }
  delete networks[32]
  platform.records.hubSettings.push({ type: 'DISABLE_NEWS', value: 'true' })
  await startSignedIn(page)
  await menuButton(page).click()
  const links = page.locator('.main-menu').getByRole('link')
  // Given an array, `toHaveText` requires exactly these links in this order, so an extra link
  // fails the test too.
  await expect(links).toHaveText([
    'Feed',
    'Programs',
    'The corridor',
    'Responders',
    'Participants',
    'Library',
    'Events',
    'Tags',
    'Settings',
  ])
  await expect(links.first()).toHaveAttribute('aria-current', 'page')
  await page.getByRole('link', { name: 'Noor Claessens noor@example.org' }).click()
  await expect(page).toHaveURL(/\/settings\/profile/)
})

test('the first tab returns to the screen that it showed last, and the others open their first screen again', async ({
  page,
}) => {
  const tab = (name: string) => page.locator('.tabs').getByRole('button', { name })
  await openAs(page, 'Noor', 'network/501/global')
  await expect(title(page)).toContainText('The corridor')

  await tab('Settings').click()
  const entry = page.getByRole('link', { name: 'Preferences' })
  // Changes the name of the link, so `entry` stops matching this element. It is found again only
  // if the second tap builds the screen anew.
  await entry.evaluate((element) => (element.textContent = 'Not built anew'))
  await tab('Settings').click()
  await expect(entry).toBeVisible()

  await tab('Chat').click()
  await expect(page).toHaveURL(/\/chat/)
  await tab('Feed').click()
  await expect(title(page)).toContainText('The corridor')
  // The first tap returned to the network shown before the chat; a second one, with the tab
  // already active, goes to the feed.
  await tab('Feed').click()
  await expect(rows(page)).toHaveCount(21)
})

async function pull(page: Page) {
  // Away from the top, the downward swipe would only scroll the content instead of refreshing it.
  await page.locator('.feed').evaluate((feed) => feed.closest('ion-content')!.scrollToTop())
  await swipe(page, [200, 200], [200, 500])
}

/**
 * Records the layout shifts since the page was loaded. The returned function lists the elements that have
 * moved.
 */
async function movedWithin(page: Page, parts: string) {
  // The handle keeps the array in the page, where the observer goes on adding to it. `buffered`
  // also delivers shifts from before the observer was created.
  const shifts = await page.evaluateHandle(() => {
    const shifts: LayoutShift[] = []
    new PerformanceObserver((list) => shifts.push(...(list.getEntries() as LayoutShift[]))).observe(
      {
        type: 'layout-shift',
        buffered: true,
      },
    )
    return shifts
  })
  return async () => {
    // The observer reports with some delay, so recent shifts need a moment to reach the array.
    await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 100)))
    // A rectangle without height means that the element appeared or vanished, which does not count
    // as a move. A node can be missing or be text without `closest`, and is then left out.
    return shifts.evaluate(
      (shifts, parts) =>
        shifts
          .flatMap(({ sources }) => sources)
          .filter(({ previousRect, currentRect }) => previousRect.height && currentRect.height)
          .filter(({ node }) => (node as Element)?.closest?.(parts))
          .map(
            ({ node, previousRect, currentRect }) =>
              `${node!.textContent}: from ${previousRect.top} to ${currentRect.top}`,
          ),
      parts,
    )
  }
}

/**
 * Declares the one field that is read here, as TypeScript's DOM types do not include this entry.
 */
interface LayoutShift extends PerformanceEntry {
  sources: { node?: Node; previousRect: DOMRect; currentRect: DOMRect }[]
}
