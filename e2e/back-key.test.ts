import { open, pressBack } from './controls.ts'
import { withAnimationsAndPrefetch, expect, test } from './test.ts'

test.use(withAnimationsAndPrefetch)

test('the back key asks before it leaves the app, and closes that question if it is pressed again', async ({
  page,
}) => {
  const question = page.getByRole('dialog', { name: 'EXIT APP?' })

  await open(page, 'introduction/features')
  await expect(page).toHaveTitle(/^Features/i)
  await open(page, 'introduction/welcome')
  await expect(page.getByRole('link', { name: 'Learn more' })).toBeVisible()

  await pressBack(page)
  await expect(question).toBeFocused()
  // On the welcome screen, the back key asks whether to exit the app, and also opens the previous screen
  // behind this question.
  await expect(page).toHaveURL(/features$/)
  await pressBack(page)
  await expect(question).toBeHidden()
  await expect(page).toHaveURL(/features$/)
})
