import type { Page } from '@playwright/test'
import { menuButton } from './landing.ts'
import { as, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'
import { swipe } from './touch.ts'

const tiles = (page: Page) => page.locator('.da-item')
const slide = (page: Page) => page.locator('.deck > [aria-current=true]')

test.beforeEach(({ platform }) => {
  platform.records.hubSettings.push({ type: 'DEFAULT_LOGGED_STATE', value: 'DASHBOARD' })
})

test('the dashboard shows the courses as slides, and default tiles until the hub defines its own', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  await expect(page).toHaveURL(/\/dashboard$/)
  await expect(page.getByText('Welcome to Ravelinde Academy')).toBeVisible()
  await expect(tiles(page)).toHaveText([
    /^Programs\d+$/,
    'Library',
    'Social Network',
    'Participants',
    'Events',
    'News',
  ])

  await expect(slide(page)).toContainText('4 of 11')
  const { y } = (await slide(page).boundingBox())!
  await swipe(page, [330, y + 40], [30, y + 40])
  await expect(slide(page)).toContainText('Living with dementia')
  await expect(slide(page).getByRole('link', { name: 'Read more' })).toBeInViewport({ ratio: 1 })
  // A swipe from the edge of the screen also moves the slides, and does not open the menu.
  await swipe(page, [10, y + 40], [310, y + 40])
  await expect(slide(page)).toContainText('4 of 11')
  await expect(page.getByRole('button', { name: 'Log out' })).toBeHidden()

  platform.records.hooks.push(
    {
      id: 1,
      order: 2,
      label: 'Rota',
      size: 'THIRD',
      icon: 'fa-rocket',
      parameters: { url: 'https://example.org/rota' },
    },
    { id: 2, order: 1, label: 'FAQ', parameters: { stateName: 'app.pages', pagePath: 'faq' } },
    { id: 3, label: 'Lost', size: 'FULL', parameters: { stateName: 'app.nowhere' } },
  )
  await page.reload()
  await expect(tiles(page)).toHaveText(['FAQ', 'Rota', 'Lost'])
  await expect(tiles(page).getByRole('link')).toHaveCount(2)
  // The tiles fill the whole width of their row, whatever sizes the hub has set.
  const [faq, rota, lost] = await Promise.all(
    [0, 1, 2].map((at) => tiles(page).nth(at).boundingBox()),
  )
  expect(rota!.y).toBe(faq!.y)
  expect(rota!.x + rota!.width).toBeCloseTo(lost!.x + lost!.width, 0)
  // The rocket icon of a tile is not built into the app, so the app has to load the complete icon set to show
  // it.
  const sign = () =>
    page.locator('.fa-rocket').evaluate((icon) => getComputedStyle(icon).getPropertyValue('--fa'))
  await expect.poll(sign).not.toBe('')
  await tiles(page).getByText('Rota').click()
  await page.getByRole('dialog').getByText('Cancel').last().click()

  await menuButton(page).click()
  await page.locator('.main-menu').getByRole('link', { name: 'FAQ' }).click()
  await expect(page).toHaveURL(/\/demo\/be\/en\/pages\/faq$/)
})

test('a link of the hub opens a web site even if its URL has no scheme, and a screen of the app if it has no host', async ({
  page,
  platform,
}) => {
  platform.records.hooks.push(
    { id: 1, label: 'Site', parameters: { url: 'www.example.org' } },
    { id: 2, label: 'Our news', parameters: { url: '/demo/be/en/news' } },
  )
  await startSignedIn(page)
  await tiles(page).getByText('Site').click()
  const question = page.getByRole('dialog', { name: 'External link' })
  await expect(question).toContainText('https://www.example.org')
  await question.getByText('Cancel').click()

  await menuButton(page).click()
  await page.locator('.main-menu').getByRole('link', { name: 'Our news' }).click()
  await expect(page).toHaveURL(/#\/demo\/be\/en\/news$/)
  await expect(page.locator('.main-menu')).toBeHidden()
})

test('the dashboard shows a hidden course only to its learners, and the default tiles if those of the hub fail to load', async ({
  page,
  platform,
}) => {
  platform.records.courses.find(({ slug }) => slug === 'living-with-dementia')!.visible = false
  platform.answer('GET /qln/v2/hubs/demo/hooks', { status: 503 })
  await startSignedIn(page, as('lucas'))
  await expect(page.locator('.deck')).toContainText('Living with dementia')
  await expect(page.locator('.deck')).not.toContainText('Care in the last phase')
  await tiles(page).getByText('Participants').click()
  await expect(page).toHaveURL(/\/contacts\/.*community$/)
})
