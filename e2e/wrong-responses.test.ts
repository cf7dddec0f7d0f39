/*
 * Feeds the app responses and records that it cannot use, and checks that the damage stays limited
 * to one course, one answer or one screen. The platform or its records are changed before the app
 * requests them. Where rendering fails, the tests also collect the error reports and compare their
 * context, which tells whether a row or a whole screen failed.
 */
import { open, tap, title } from './controls.ts'
import { findCourse, menuButton } from './landing.ts'
import { signIn, startSignedIn } from './sign-in.ts'
import { expect, takeErrors, test } from './test.ts'

/**
 * HTML with status 200 looks like success until the body is examined. It is sent once, so the
 * second tap on "Next question" gets a proper response.
 */
const captivePortalResponse = {
  status: 200,
  body: '<html><h1>Log in to our network</h1></html>',
  times: 1,
} as const
/** A wrong value for a title. The app cannot render it, because its conversion to text throws an error. */
const unwritable = { toString: 1 }
const step = (id: number) => `/#/demo/be/en/course/first-aid/classroom/${id}`

test('a course whose steps arrive in a wrong format can be opened once the service has recovered', async ({
  page,
  platform,
}) => {
  const steps = 'GET /qln/v1/course/12/step'
  platform.answer(steps, { status: 200, body: {} })
  await startSignedIn(page)
  const course = page.getByRole('article').filter({ hasText: 'First aid on the ward' })
  await expect(course.getByRole('alert')).toBeVisible()

  // Ends the override, which would otherwise answer each further request with an empty object.
  platform.answer(steps, {})
  await course.getByRole('button', { name: 'Try Again' }).click()
  await course.getByRole('link', { name: 'Next step' }).click()
  await expect(page.getByRole('button', { name: 'Steps' }).first()).toBeVisible()
})

test('an exam answer does not count as saved if the log-in page of a public Wi-Fi responds instead of the service', async ({
  page,
  platform,
}) => {
  const story = 'She fell in the corridor. I knelt down beside her and called for help.'
  platform.answer(
    'POST /qln/v1/course/:c/step/:s/exam/instance/submission/:question',
    captivePortalResponse,
  )
  await page.goto(step(1209))
  await signIn(page)
  await tap(page, 'Start Exam')
  await page.getByRole('textbox').fill(story)
  await tap(page, 'Next question')
  await expect(page.getByText('Error while sending your request')).toBeVisible()
  await expect(page.getByRole('textbox')).toHaveValue(story)

  await tap(page, 'Next question')
  await expect(page.getByText('Question 2 of 3')).toBeVisible()
})

test('a member whose first screen fails after the sign-in sees an error, and lands on the feed', async ({
  page,
  platform,
}) => {
  platform.answer('GET /qln/v2/hubs/demo/courses/first-aid/steps/:id', { status: 200, body: null })
  // Opens the step while signed out, so that the sign-in has a screen to continue to. That screen
  // then receives `null`, and the app goes to the feed instead.
  await page.goto(step(1204))
  await signIn(page)
  await expect(page).toHaveURL(/\/feed$/)
  await expect(page.getByRole('alert').filter({ hasText: 'try again' })).toBeVisible()
})

test('a course that cannot be rendered is left out of the feed, and the rest of the app works', async ({
  page,
  platform,
}) => {
  const [broken, other] = platform.records.courses
  // Must happen before the sign-in, which loads the feed. As `toString` is a number and not a
  // function, turning the value into text throws a TypeError.
  Object.assign(broken!.content, { name: unwritable, title: unwritable })
  await startSignedIn(page)
  // Reports arrive with a delay, hence the polling. The array must match in length too, so a
  // second report would fail the test.
  await expect.poll(() => takeErrors(platform)).toMatchObject([{ context: 'row' }])
  await expect(await findCourse(page, other!.slug)).toContainText(other!.content.name!)
  await menuButton(page).click()
  await expect(page.getByRole('button', { name: 'Log out' })).toBeVisible()
})

test('a screen that cannot be rendered shows an error card, and can be loaded again', async ({
  page,
  platform,
}) => {
  const body = { id: 1, slug: 'about', type: 'PAGE', content: { title: unwritable } }
  // Two wrong responses are enough for both rounds of the loop: the first is used up before
  // "Back", the second before "Try Again". The tap on "Try Again" then makes the third request,
  // which gets the real page with "Good to have you".
  platform.answer('GET /qln/v2/hubs/demo/pages/about', { status: 200, body, times: 2 })
  await startSignedIn(page)
  for (const way of ['Back', 'Try Again']) {
    await open(page, 'pages/about')
    await expect(page.getByRole('alert').filter({ hasText: 'unknown' })).toBeVisible()
    await expect(title(page)).toHaveText('Error')
    await expect.poll(() => takeErrors(platform)).toMatchObject([{ context: 'screen' }])
    await tap(page, way)
    // "Back" ends on the feed, whereas "Try Again" stays at the same URL.
    await expect(page).toHaveURL(way === 'Back' ? /\/feed$/ : /\/about$/)
  }
  await expect(page.getByText('Good to have you')).toBeVisible()
})
