/*
 * Checks that the app treats a response with status 200 but useless contents as a failure, and
 * that the user can then try again. The wrong response is set on the platform first, the error is
 * awaited, and the same action is repeated with a normal response.
 */
import type { Page } from '@playwright/test'
import { signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

/**
 * The status alone does not give this response away. It is used up after one request, so the next
 * attempt reaches the service.
 */
const hotel = {
  status: 200,
  body: '<html><h1>Log in to our network</h1></html>',
  times: 1,
} as const
const step = (id: number) => `/#/demo/be/en/course/first-aid/classroom/${id}`
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a course that was answered with nonsense opens once the service has recovered', async ({
  page,
  platform,
}) => {
  const steps = 'GET /qln/v1/course/12/step'
  platform.answer(steps, { status: 200, body: {} })
  await startSignedIn(page)
  const course = page.getByRole('article').filter({ hasText: 'First aid on the ward' })
  await expect(course.getByRole('alert')).toBeVisible()

  // The wrong response has no limit of `times`, so it must be replaced before the second attempt.
  platform.answer(steps, {})
  await course.getByRole('button', { name: 'Try Again' }).click()
  await course.getByRole('link', { name: 'Next step' }).click()
  await expect(page.getByRole('button', { name: 'Steps' }).first()).toBeVisible()
})

test('an answer that only the network of a hotel has taken is not saved', async ({
  page,
  platform,
}) => {
  const story = 'She fell in the corridor. I knelt down beside her and called for help.'
  platform.answer('POST /qln/v1/course/:c/step/:s/exam/instance/submission/:question', hotel)
  await page.goto(step(1209))
  await signIn(page)
  await tap(page, 'Start Exam')
  await page.getByRole('textbox').fill(story)
  await tap(page, 'Next question')
  await expect(page.getByText('Error while sending your request')).toBeVisible()
  // The text must still be there, because the next tap sends it without typing it again.
  await expect(page.getByRole('textbox')).toHaveValue(story)

  await tap(page, 'Next question')
  await expect(page.getByText('Question 2 of 3')).toBeVisible()
})
