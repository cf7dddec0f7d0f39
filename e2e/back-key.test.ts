import { expect, test } from './test.ts'

test('the back key asks before it leaves the app, and then answers the question', async ({
  page,
}) => {
  const pressBack = () => page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  const question = page.getByRole('dialog', { name: 'EXIT APP?' })

  await page.goto('/#/demo/be/en/introduction/features')
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(page.getByRole('link', { name: 'Learn more' })).toBeVisible()

  await pressBack()
  await expect(question).toBeFocused()
  // A step back happens behind it.
  await expect(page).toHaveURL(/features$/)
  await pressBack()
  await expect(question).toBeHidden()
  await expect(page).toHaveURL(/features$/)
})
