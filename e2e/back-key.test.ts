import { open, pressBack, tap } from './controls.ts'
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

test('the back button leads home even if the browser no longer remembers the first screens', async ({
  page,
}) => {
  await open(page, 'introduction/welcome')
  await expect(page.getByRole('link', { name: 'Learn more' })).toBeVisible()
  for (let visit = 0; visit < 55; visit++) {
    const screen = visit % 2 ? 'Features' : 'Courses'
    await open(page, `introduction/${screen.toLowerCase()}`)
    await expect(page).toHaveTitle(new RegExp(`^${screen}`, 'i'))
  }
  await page.reload()
  await tap(page, 'Back')
  await expect(page).toHaveURL(/welcome$/)
})
