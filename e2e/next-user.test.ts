import type { Page } from '@playwright/test'
import { createSession } from '../platform/rules/session.ts'
import { menuButton } from './landing.ts'
import { signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const as = (name: string) => ({ username: `${name}@example.org`, password: 'ravelinde' })

test('an upload that runs at a log-out is not registered for the next user', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = '<cavora-library></cavora-library>'
  await startSignedIn(page, as('amira'))
  await page.goto('/#/demo/be/en/pages/about')
  // The bytes are on their way until the next user is there.
  const transfer = new Promise((resolve) => page.route(/uploads\.localhost/, resolve))
  await tap(page, 'Protocols')
  await page.getByText('Add', { exact: true }).click()
  const chooser = page.waitForEvent('filechooser')
  await tap(page, 'Document')
  await (await chooser).setFiles({ name: 'Night.pdf', mimeType: '', buffer: Buffer.from('night') })
  await transfer
  const givenUp = page.waitForEvent('requestfailed', (request) => request.method() === 'PUT')

  await page.goto('/#/demo/be/en/feed')
  await menuButton(page).click()
  await tap(page, 'Log out')
  await givenUp
  await tap(page, 'Login')
  await signIn(page, as('tomas'))
  await expect(menuButton(page)).toBeVisible()
  expect(platform.requestsTo('POST /files/v2/files')).toEqual([])
})

test('who comes by a token finds nothing of the exam that was open', async ({ page, platform }) => {
  const exam = '/#/demo/be/en/course/first-aid/classroom/1209'
  const [noor] = platform.records.members
  const next = platform.records.people[4]!
  platform.records.members.find(({ personId }) => personId === next.id)!.courses = noor!.courses
  await page.goto(exam)
  await signIn(page)
  await tap(page, 'Start Exam')
  await page.getByRole('textbox').fill('What Noor has typed')

  // Nobody can tell who the next one is.
  platform.answer('GET /profile/v3', { status: 500 })
  const { access_token } = await createSession(next, 60)
  await page.goto(`${exam}?access_token=${access_token}`)
  await tap(page, 'Start Exam')
  await expect(page.getByRole('textbox')).toHaveValue('')
  const reads = platform.requestsTo('GET /qln/v2/hubs/demo/courses/first-aid/steps/1209')
  expect(new Set(reads.map(({ headers }) => headers.authorization)).size).toBe(2)
})

test('after a lost session, a visitor sees the courses that are for visitors', async ({
  page,
  platform,
}) => {
  const [first] = platform.records.courses
  const forMembers = page.getByText(first!.content.name!).first()
  await startSignedIn(page)
  await expect(forMembers).toBeVisible()

  platform.records.courses.shift()
  platform.answer('GET /qln/v2/hubs/demo/pages/about', { status: 401, times: 1 })
  platform.answer('POST /authorization/v1/oauth/token', { status: 400, times: 1 })
  await page.goto('/#/demo/be/en/pages/about')
  await expect(page).toHaveURL(/\/authentication$/)
  await page.goto('/#/demo/be/en/introduction/courses')
  await expect(page.getByText(platform.records.courses[0]!.content.name!).first()).toBeVisible()
  await expect(forMembers).toBeHidden()
})
