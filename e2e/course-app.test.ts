import { signIn } from './sign-in.ts'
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
