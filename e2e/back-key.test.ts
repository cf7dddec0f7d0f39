import { open, pressBack } from './controls.ts'
import { asForUsers, expect, test } from './test.ts'

test.use(asForUsers)

test('the back key asks before it leaves the app, and then answers the question', async ({
  page,
}) => {
  const question = page.getByRole('dialog', { name: 'EXIT APP?' })

  await open(page, 'introduction/features')
  await expect(page.getByRole('button', { name: 'All courses' })).toBeVisible()
  await open(page, 'introduction/welcome')
  await expect(page.getByRole('link', { name: 'Learn more' })).toBeVisible()

  await pressBack(page)
  await expect(question).toBeFocused()
  // A step back happens behind it.
  await expect(page).toHaveURL(/features$/)
  await pressBack(page)
  await expect(question).toBeHidden()
  await expect(page).toHaveURL(/features$/)
})
