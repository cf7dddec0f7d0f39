import type { Page } from '@playwright/test'
import { open, pressBack } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { findCourse } from './landing.ts'
import { openAs, signIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const enrolment = 'POST /qln/v1/course/15/enroll'
const card = (page: Page, name: string) =>
  page.getByRole('article').filter({ has: page.getByRole('heading', { name }) })

test('a visitor chooses a course, signs in, agrees to its terms and is enrolled', async ({
  page,
  platform,
}) => {
  await open(page, 'introduction/courses')
  const course = card(page, 'Living with dementia')
  await course.getByRole('button', { name: 'Subscribe' }).click()
  // Visitors get the sign-up form. Those who have an account already follow its link to the log-in form.
  await expect(page).toHaveURL(/\/sign-up/)
  await page.getByRole('link', { name: 'Log in' }).click()
  await signIn(page)

  const terms = page.getByRole('dialog', { name: 'Living with dementia' })
  const subscribe = terms.getByRole('button', { name: 'Subscribe' })
  await terms.getByRole('button', { name: 'Who sees your answers' }).click()
  const policy = page.getByRole('dialog', { name: 'Who sees your answers' })
  await expect(policy).toContainText('Your evaluator reads your exams')
  await policy.getByText('Close').click()
  await expect(subscribe).toBeDisabled()
  await terms.getByRole('checkbox').check()
  await subscribe.click()

  await expect(page).toHaveURL(/\/feed$/)
  const joined = await findCourse(page, 'living-with-dementia')
  await expect(joined.getByRole('link', { name: 'She looks for her mother' })).toBeVisible()
  await expect(joined).toContainText('0 of 6')
  expect(platform.requestsTo(enrolment)).toHaveLength(1)
})

test('closing the terms of a course does not enrol the member, and a course without terms can be joined with one tap', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = '<cavora-courses></cavora-courses>'
  await openAs(page, 'Noor', 'pages/about')
  // Search for a word in the goals of the course "Living with dementia", because the search must cover the
  // goals too.
  await page.getByLabel('Search').fill('RESTLESS')
  await expect(page.getByRole('article')).toHaveCount(1)
  const course = card(page, 'Living with dementia')
  await course.getByRole('button', { name: 'Subscribe' }).click()
  const terms = page.getByRole('dialog', { name: 'Living with dementia' })
  await expect(terms).toBeVisible()
  await open(page, 'course/last-phase/enroll')
  const others = page.getByRole('dialog', { name: 'Care in the last phase of life' })
  await expect(others).toBeVisible()
  await expect(terms).toBeHidden()
  await pressBack(page)
  await expect(page).toHaveURL(/\/feed$/)
  expect(platform.requestsTo(enrolment)).toHaveLength(0)

  platform.records.courseLegal['living-with-dementia'] = { disclaimer: false }
  await page.reload()
  const inFeed = () => findCourse(page, 'living-with-dementia')
  const subscribe = (await inFeed()).getByRole('button', { name: 'Subscribe' })
  await subscribe.click()
  await expect(subscribe).toBeHidden()
  await expect(await inFeed()).toContainText('0 of 6')
})

test('a member cannot agree to the terms of a course before they have loaded', async ({ page }) => {
  const release = await delayRequests(page, /\/living-with-dementia\/pages/)
  await open(page, 'course/living-with-dementia/enroll')
  await page.getByRole('link', { name: 'Log in' }).click()
  await signIn(page)
  const terms = page.getByRole('dialog', { name: 'Living with dementia' })
  await expect(terms).toBeVisible()
  await expect(terms.getByRole('checkbox')).toHaveCount(0)
  release()
  await expect(terms.getByRole('checkbox')).toBeVisible()
})

test('a member can join a course even if the service has no pages for it', async ({
  page,
  platform,
}) => {
  platform.answer('GET /qln/v2/hubs/demo/courses/living-with-dementia/pages', { status: 404 })
  await openAs(page, 'Noor', 'course/living-with-dementia/enroll')
  const terms = page.getByRole('dialog', { name: 'Living with dementia' })
  await terms.getByRole('checkbox').check()
  await terms.getByRole('button', { name: 'Subscribe' }).click()
  await expect(page).toHaveURL(/\/feed$/)
  expect(platform.requestsTo(enrolment)).toHaveLength(1)
})
