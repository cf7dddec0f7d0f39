/*
 * Takes learners through exams in a browser, with `platform` holding the records and deciding how
 * requests are answered. Each test changes records or answers before it opens the classroom,
 * because the page reads them while it loads. The tests then act through visible labels and check
 * what the page shows, what it requested or which submissions were recorded. Steps 1207 and 1209
 * each have an exam: the first with choices, the second with text and files.
 */
import { chooseFile, fileNamed, tap } from './controls.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

const save = 'POST /qln/v1/course/:course/step/:step/exam/instance/submission/:question'
const readAttempt = 'GET /qln/v1/course/:course/step/:step/exam/instance/:id'
const story = 'She fell in the corridor. I knelt down beside her and called for help.'

test('a learner completes an exam over a bad connection, and gets a score', async ({
  page,
  context,
  platform,
}) => {
  // The page clock moves only time inside the browser, so the evaluation must not need real
  // seconds on the platform.
  platform.evaluationSeconds = 0
  platform.answer(readAttempt, { status: 500, times: 2 })
  // Installed before the page opens, so that the timers of the app run on this clock from the
  // start.
  await page.clock.install()
  await openAs(page, 'Noor', 'course/first-aid/classroom/1209')
  const next = page.getByRole('button', { name: 'Next question' })
  const choose = (way: string, name: string) =>
    chooseFile(page.getByRole('button', { name: way }), fileNamed(name))

  await page.getByRole('button', { name: 'Try Again' }).click()
  await page.getByRole('button', { name: 'Start Exam' }).click()
  await page.getByRole('textbox').fill(story)
  await context.setOffline(true)
  // Waits until the page has noticed the lost connection. Otherwise it could be online again
  // before it ever reacted.
  await expect(next).toBeHidden()
  await context.setOffline(false)
  platform.answer(save, { isLost: true, times: 1 })
  await next.click()
  await expect(page.getByText('Error while sending your request')).toBeVisible()
  await expect(page.getByText('Question 1 of 3')).toBeVisible()
  // The reload clears the memory of the page, so the story must come back from storage that
  // outlives it.
  await page.reload()
  await page.getByRole('button', { name: 'Start Exam' }).click()
  await expect(page.getByRole('textbox')).toHaveValue(story)
  // The lost answer was set for one request, so this second attempt to save goes through without
  // typing anything again.
  await next.click()

  await choose('Take a picture', 'bag.gif')
  await expect(page.getByText('This type of file is not allowed')).toBeVisible()
  platform.answer('POST /files/v2/files', { isLost: true, times: 1 })
  await choose('Take a picture', 'bag.JPG')
  await expect(page.getByText('This file could not be sent')).toBeVisible()
  await page.getByRole('button', { name: 'Try Again' }).click()
  // `getByText` ignores case, so this also matches a name shown as `bag.JPG`.
  await expect(page.getByText('bag.jpg')).toBeVisible()
  await next.click()
  await choose('File', 'plan.pdf')
  await next.click()

  await page.getByRole('button', { name: 'End Exam' }).click()
  await expect(page.getByText('You have finished the exam')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Next step' })).toBeEnabled()
  // Fires the timers due within ten seconds without waiting that long.
  await page.clock.runFor(10_000)
  await expect(page.getByText('Your exam was evaluated!')).toBeVisible()
  await page.clock.runFor(4000)
  await expect(page.getByText('You scored 8 in your last exam')).toBeVisible()
  const [attempt] = platform.records.exams.filter(({ stepId }) => stepId === 1209)
  // `toMatchObject` also compares the length of arrays, so a repeated save that added a fourth
  // submission would fail here.
  expect(attempt?.submissions).toMatchObject([
    { text: story },
    { type: 'UPLOAD' },
    { type: 'UPLOAD' },
  ])
})

test('an exam that is on hold opens without an error message', async ({ page, platform }) => {
  Object.assign(
    platform.records.exams.find(({ stepId }) => stepId === 1209)!,
    { status: 'ON_HOLD' },
  )
  await openAs(page, 'Noor', 'course/first-aid/classroom/1209')
  await expect.poll(() => platform.requestsTo(readAttempt)).toHaveLength(1)
  // A missing message counts as hidden, so the test first waits for the request and for the end of
  // loading.
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  await expect(page.getByText('The exam could not be opened')).toBeHidden()
})

test('the field for an answer grows with its text, up to half of the screen', async ({ page }) => {
  await openAs(page, 'Noor', 'course/first-aid/classroom/1209')
  await page.getByRole('button', { name: 'Start Exam' }).click()
  const field = page.getByRole('textbox')
  const height = () => field.evaluate((area) => area.clientHeight)
  const hidden = () => field.evaluate((area) => area.scrollHeight - area.clientHeight)
  const empty = await height()

  // Nine line breaks make ten rows, the last one empty.
  await field.fill('A line\n'.repeat(9))
  const grown = await height()
  expect(grown).toBeGreaterThan(empty)
  expect(await hidden()).toBe(0)

  // After a restart, the field for an exam answer must be high enough for the restored draft, even before the
  // learner types.
  await page.reload()
  await page.getByRole('button', { name: 'Start Exam' }).click()
  await expect.poll(height).toBe(grown)

  await field.fill(story.repeat(20))
  expect(await height()).toBeLessThan(page.viewportSize()!.height / 2)
  expect(await hidden()).toBeGreaterThan(0)

  await field.fill(story.repeat(5))
  // Proves that these 350 characters need more than the empty height on the narrow screen. Without
  // this, the check after widening would prove nothing.
  expect(await height()).toBeGreaterThan(empty)
  await page.setViewportSize({ width: 844, height: 844 })
  await expect.poll(height).toBe(empty)

  await page.setViewportSize({ width: 640, height: 320 })
  await page.reload()
  await page.getByRole('button', { name: 'Start Exam' }).click()
  await expect(page.getByText('Tell us of a moment')).toBeInViewport({ ratio: 1 })
})

test('a passed exam unlocks the steps after it, even if the learner has left the exam before its evaluation', async ({
  page,
  platform,
}) => {
  platform.evaluationSeconds = 0
  const question = platform.records.examQuestions[1207]!.questions![0]!
  question.content = {
    ...question.content,
    title: '5 m<sup>2</sup>',
    content: 'In 5 m<sup>2</sup>?',
  }
  await openAs(page, 'Noor', 'course/first-aid/classroom/1207')
  await tap(page, 'Start Exam')
  for (const answers of [
    ['Five centimetres'],
    ['Whoever I point at', 'The voice on the emergency line'],
    ['The first'],
  ]) {
    // Labels match by substring unless `exact` is set, so a longer answer containing the same
    // words could match too.
    for (const answer of answers) await page.getByLabel(answer, { exact: true }).check()
    await tap(page, 'Next question')
  }
  await expect(page.getByRole('listitem').locator('sup')).toBeVisible()
  await tap(page, 'End Exam')
  await page.getByRole('button', { name: 'Review' }).click()
  await expect(page.getByRole('dialog').locator('sup')).toBeVisible()
  await page.getByRole('dialog').getByText('Close').click()

  // Leaves without waiting for the message about the evaluation, which is the case that the test
  // is about.
  await tap(page, 'Next step')
  // Either of the two following steps may open, so the test then chooses 1208 itself from the list
  // of steps.
  await expect(page).toHaveURL(/120[89]$/)
  await page.getByRole('button', { name: 'Steps' }).first().click()
  const opened = page.getByRole('button', { name: 'When somebody chokes' })
  await expect(opened).not.toHaveClass(/is-closed/)
  await opened.click()
  await expect(page).toHaveURL(/1208$/)
})
