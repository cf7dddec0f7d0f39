/*
 * Walks through the app in a real browser as somebody who has not signed in: the welcome screen,
 * the courses, one course and the error screen. The expected texts come from `platform.records`,
 * and one test changes a record before it opens the page, so that the app shows the changed text.
 * Two tests control the connection: one holds back the request for the courses, the other makes
 * the page believe that it is offline.
 */
import { open } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { expect, test } from './test.ts'

test('a visitor goes from the welcome screen to a course, and back', async ({ page, platform }) => {
  const { hub, courses } = platform.records
  const [firstAid] = courses
  const heading = (name: string) => page.getByRole('heading', { name })
  // A locator looks up its element again at each use, so this one serves both the course and the
  // list behind it.
  const back = page.getByRole('button', { name: 'Back' })

  await page.goto('/')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await expect(page.getByText(hub.content.description)).toBeVisible()
  await expect(heading('Features')).toBeFocused()

  await page.getByRole('button', { name: 'All courses' }).click()
  // Finds the card by the heading inside it, so a list item that merely mentions the title does
  // not match.
  const card = page.getByRole('listitem').filter({ has: heading(firstAid!.content.title) })
  await expect(card).toContainText('90 Minutes')
  const timeLimit = page.getByText('30 Days counting from your Subscription', { exact: true })
  await expect(timeLimit).toBeVisible()
  await expect(card.getByRole('link', { name: 'Android' })).toHaveAttribute(
    'href',
    /details\?id=org\.example\.firstaid$/,
  )
  // One course is only for invited members, and so not listed.
  await expect(page.getByRole('listitem')).toHaveCount(courses.length - 1)

  await card.getByRole('link', { name: 'Read more' }).click()
  await expect(heading(firstAid!.content.title)).toBeVisible()
  await expect(page).toHaveURL(/\/course\/first-aid\/introduction\/welcome$/)

  await back.click()
  // Waiting for this heading keeps the second click from landing on the button of the course
  // screen that is just being left.
  await expect(heading('Courses')).toBeVisible()
  await back.click()
  await expect(heading(hub.content.title)).toBeVisible()
})

test('a long word does not push the buttons to sign up and log in off a small screen', async ({
  page,
  platform,
}) => {
  platform.records.hub.content.subtitle = 'Arbeitsunfähigkeitsversicherungsgesetz'
  await page.setViewportSize({ width: 320, height: 568 })
  await open(page, '')
  for (const name of ['Sign Up', 'Login']) {
    // With `ratio: 1` the whole button must be in the viewport. Without it, a button that is half
    // pushed out would pass.
    await expect(page.getByRole('button', { name })).toBeInViewport({ ratio: 1 })
  }
})

test('a visitor who opens the list of courses before the courses have loaded causes no second request', async ({
  page,
  platform,
}) => {
  // The pattern ends in `(\?|$)`, so it holds back only the list itself, with or without a query,
  // and not a longer path such as `/qln/v1/course/12/step`.
  const releaseCourses = await delayRequests(page, /\/qln\/v1\/course(\?|$)/)
  await page.goto('/')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await page.getByRole('button', { name: 'All courses' }).click()
  // An empty list shows that the request is still held back when the list of courses opens. A
  // screen that asked again by itself would bring the count below to 2.
  expect(platform.requestsTo('GET /qln/v1/course')).toEqual([])
  releaseCourses()
  await expect(page.getByRole('listitem').first()).toBeVisible()
  expect(platform.requestsTo('GET /qln/v1/course')).toHaveLength(1)
})

test('the error screen leads back to the previous screen', async ({ page }) => {
  // Gives the error screen a previous screen, to which "Try again" can return.
  await open(page, 'introduction/features')
  await expect(page).toHaveTitle(/^Features/i)
  await open(page, 'errors/made-up')
  await expect(page.getByRole('alert')).toContainText('unknown')

  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveURL(/\/introduction\/features$/)
})

test('offline, a screen that was never opened shows that it needs a connection, and opens once online', async ({
  page,
}) => {
  // Change only `navigator.onLine`, because a phone has the app's own files even when it is offline.
  const setOnline = (isOnline: boolean) =>
    page.evaluate((value) => {
      // An own property hides the getter that `navigator` inherits. It must be configurable,
      // because the second call, with the other value, would otherwise throw an error.
      Object.defineProperty(navigator, 'onLine', { value, configurable: true })
      window.dispatchEvent(new Event(value ? 'online' : 'offline'))
    }, isOnline)
  const more = page.getByRole('link', { name: 'Learn more' })

  await page.goto('/')
  await expect(more).toBeVisible()
  await setOnline(false)
  await more.click()
  await expect(page.getByRole('alert')).toContainText('No connection')

  // Leaves the error while still offline, since the link for the second attempt is on the welcome
  // screen.
  await page.getByRole('button', { name: 'Try again' }).click()
  await setOnline(true)
  await more.click()
  await expect(page).toHaveURL(/\/introduction\/features$/)
})
