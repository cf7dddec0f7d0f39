import type { Page } from '@playwright/test'
import { menuButton } from './landing.ts'
import { signIn } from './sign-in.ts'
import { expect, test } from './test.ts'
import { swipe } from './touch.ts'

const pressBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('backbutton')))

test('the back key leads through the screens to the question whether to leave', async ({
  page,
}) => {
  await page.goto('/')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await page.getByRole('button', { name: 'All courses' }).click()
  await page.getByRole('link', { name: 'Read more' }).first().click()
  await expect(page).toHaveURL(/\/course\/first-aid\/introduction\/welcome$/)

  for (const screen of ['courses', 'features', 'welcome']) {
    await pressBack(page)
    await expect(page).toHaveURL(new RegExp(`/en/introduction/${screen}$`))
  }
  await pressBack(page)
  await expect(page.getByRole('dialog', { name: 'EXIT APP?' })).toBeVisible()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect(page.getByRole('link', { name: 'Learn more' })).toBeVisible()
})

test('a member opens the menu, keeps their place, and logs out', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'Login' }).click()
  await signIn(page)
  const menu = menuButton(page)
  const logOut = page.getByRole('button', { name: 'Log out' })

  await expect(menu).toBeVisible()
  // It takes a moment until the menu can be dragged.
  await expect(async () => {
    await swipe(page, [10, 400], [310, 400])
    await expect(logOut).toBeVisible({ timeout: 500 })
  }).toPass()
  await pressBack(page)
  await expect(logOut).toBeHidden()
  // Behind the first screen of a member lies nothing, least of all the one for visitors.
  await pressBack(page)
  await page.getByRole('dialog', { name: 'EXIT APP?' }).getByText('Cancel').click()

  await page.reload()
  await menu.click()
  await expect(logOut).toBeVisible()
  await pressBack(page)
  await expect(menu).toBeFocused()
  await menu.click()
  await logOut.click()
  await expect(page).toHaveURL(/\/introduction\/welcome$/)
  await expect(page.getByRole('button', { name: 'Login' })).toBeVisible()
})

test('a hurried finger opens the menu, and presses nothing in it', async ({ page }) => {
  await page.goto('/#/demo/be/en/feed')
  await signIn(page)
  const menu = menuButton(page)
  await expect(menu).toBeVisible()
  // The banner of the sign-in lies over it.
  await page.reload()
  const { x, y } = (await menu.boundingBox())!
  await page.touchscreen.tap(x + 20, y + 20)
  await page.waitForTimeout(150)
  await page.touchscreen.tap(x + 20, y + 20)
  await expect(page.getByRole('button', { name: 'Log out' })).toBeVisible()
  await expect(page).toHaveURL(/\/feed$/)
})
