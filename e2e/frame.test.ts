import { button, pressBack } from './controls.ts'
import { menuButton } from './landing.ts'
import { signIn, startSignedIn } from './sign-in.ts'
import { asForUsers, expect, test } from './test.ts'
import { swipe, tapAt } from './touch.ts'

test.use(asForUsers)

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
  // The kit fetches what lets the menu be dragged.
  await page.waitForFunction(() => Object(document.querySelector('ion-menu')).gesture)
  await swipe(page, [10, 400], [310, 400])
  await expect(logOut).toBeVisible()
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
  await startSignedIn(page)
  const menu = menuButton(page)
  // The banner of the sign-in lies over it.
  await page.reload()
  await menu.click({ trial: true })
  const { x, y } = (await menu.boundingBox())!
  const now = Date.now()
  await tapAt(page, [x + 20, y + 20], now)
  await button(page, 'Log out').click({ trial: true })

  const pressed = await page.evaluateHandle(() => {
    const names: string[] = []
    const note = ({ target }: Event) => names.push((target as Element).textContent!.trim())
    document.body.addEventListener('click', note, { capture: true })
    return names
  })
  await tapAt(page, [x + 20, y + 20], now + 150)
  await button(page, 'Log out').tap()
  await expect(page).toHaveURL(/\/welcome$/)
  expect(await pressed.jsonValue()).toEqual(['Log out'])
})
