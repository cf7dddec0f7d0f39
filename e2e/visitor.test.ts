import { open } from './controls.ts'
import { hold } from './hold.ts'
import { expect, test } from './test.ts'

test('a visitor looks around', async ({ page, platform }) => {
  const { hub, courses } = platform.records
  const [firstAid] = courses
  const heading = (name: string) => page.getByRole('heading', { name })
  const back = page.getByRole('button', { name: 'Back' })

  await page.goto('/')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await expect(page.getByText(hub.content.description)).toBeVisible()
  await expect(heading('Features')).toBeFocused()

  await page.getByRole('button', { name: 'All courses' }).click()
  const card = page.getByRole('listitem').filter({ has: heading(firstAid!.content.title) })
  await expect(card).toContainText('90 Minutes')
  await expect(card.getByRole('link', { name: 'Android' })).toHaveAttribute(
    'href',
    /details\?id=org\.example\.firstaid$/,
  )
  // The hub keeps the courses for invited members to those.
  await expect(page.getByRole('listitem')).toHaveCount(courses.length - 1)

  await card.getByRole('link', { name: 'Read more' }).click()
  await expect(heading(firstAid!.content.title)).toBeVisible()
  await expect(page).toHaveURL(/\/course\/first-aid\/introduction\/welcome$/)

  await back.click()
  await expect(heading('Courses')).toBeVisible()
  await back.click()
  await expect(heading(hub.content.title)).toBeVisible()
})

test('a long word leaves the ways in on a small phone', async ({ page, platform }) => {
  platform.records.hub.content.subtitle = 'Arbeitsunfähigkeitsversicherungsgesetz'
  await page.setViewportSize({ width: 320, height: 568 })
  await open(page, '')
  for (const name of ['Sign Up', 'Login']) {
    await expect(page.getByRole('button', { name })).toBeInViewport({ ratio: 1 })
  }
})

test('a visitor who is faster than the hub waits for nothing else', async ({ page, platform }) => {
  const answer = await hold(page, /\/qln\/v1\/course(\?|$)/)
  await page.goto('/')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await page.getByRole('button', { name: 'All courses' }).click()
  expect(platform.requestsTo('GET /qln/v1/course')).toEqual([])
  answer()
  await expect(page.getByRole('listitem').first()).toBeVisible()
  expect(platform.requestsTo('GET /qln/v1/course')).toHaveLength(1)
})

test('an error leads back to where the visitor was, and is forgotten', async ({ page }) => {
  await open(page, 'introduction/features')
  await expect(page).toHaveTitle(/^Features/i)
  await open(page, 'errors/made-up')
  await expect(page.getByRole('alert')).toContainText('unknown')

  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveURL(/\/introduction\/features$/)
})

test('off line, a screen that was never opened says so until the phone is on line', async ({
  page,
}) => {
  // A phone keeps the app's own files, so only the rest of the world is away.
  const setOnline = (isOnline: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(navigator, 'onLine', { value, configurable: true })
      window.dispatchEvent(new Event(value ? 'online' : 'offline'))
    }, isOnline)
  const more = page.getByRole('link', { name: 'Learn more' })

  await page.goto('/')
  await expect(more).toBeVisible()
  await setOnline(false)
  await more.click()
  await expect(page.getByRole('alert')).toContainText('No connection')

  await page.getByRole('button', { name: 'Try again' }).click()
  await setOnline(true)
  await more.click()
  await expect(page).toHaveURL(/\/introduction\/features$/)
})
