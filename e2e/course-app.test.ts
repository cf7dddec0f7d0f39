import { signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test.use({ app: 'dist/demo-course' })

test('the app of one course starts in its course', async ({ page, platform }) => {
  const { title } = platform.records.courses.find(({ slug }) => slug === 'first-aid')!.content
  await page.goto('/')
  await expect(page.getByRole('heading', { name: title })).toBeVisible()
  await expect(page).toHaveURL(/\/course\/first-aid\/introduction\/welcome$/)

  // Nor does it lead its learners anywhere else.
  await page.getByRole('button', { name: 'Login' }).click()
  await signIn(page)
  await expect(page.getByRole('article')).toContainText(title)
})

test('its dashboard leads into the course, and to nothing that it turns away', async ({ page }) => {
  await startSignedIn(page, { username: 'lucas@example.org', password: 'ravelinde' })
  await expect(page.locator('.da-item')).toHaveText([
    /^Programs/,
    'Library',
    'Social Network',
    'Events',
    'News',
  ])
  await expect(page.getByRole('button', { name: 'Chat' })).toBeHidden()

  const start = page.getByRole('button', { name: 'Start this course' })
  await start.click()
  await page.getByLabel('I have read the documents').check()
  await page.getByRole('dialog').getByRole('button', { name: 'Subscribe' }).click()
  await expect(page.getByRole('article')).toContainText('0 of 11')
  await expect(start).toBeHidden()
})
