import type { Page } from '@playwright/test'
import { button, chooseFile, open, tap } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { openAs, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

/** Opens the global feed of a network. Waits until the home feed is gone, because that has entries too. */
async function openGlobalFeed(page: Page) {
  await open(page, 'network/default/global')
  await expect(page.locator('.feed')).toHaveCount(0)
}

/**
 * Returns the card of an entry. Scrolls it into view first, because the app loads the links and files of an
 * entry only when it is visible.
 */
async function findEntry(page: Page, text: string) {
  const card = page.getByRole('article').filter({ hasText: text }).first()
  await card.scrollIntoViewIfNeeded()
  return card
}

test('a member adds a link to a course step to an entry, and opens the step from there', async ({
  page,
}) => {
  await openAs(page, 'Noor', 'network/501/entries/create')
  await page.getByPlaceholder('What do you want to share?').fill('Worth five minutes')
  await tap(page, 'App content')
  await page.getByRole('searchbox').fill('keep a heart going')
  await expect(button(page, 'Select')).toBeDisabled()
  await page.getByRole('button', { name: /^Hands that keep a heart going.*Course step/ }).click()
  await tap(page, 'Select')

  // The composer shows the added course step as a card that is not a link, because leaving the screen would
  // lose the text.
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page.locator('.link-card')).not.toHaveAttribute('href')
  await tap(page, 'Publish')
  await expect(page).not.toHaveURL(/create/)

  await openGlobalFeed(page)
  const card = await findEntry(page, 'Worth five minutes')
  await card.getByRole('link', { name: /Hands that keep a heart going/ }).click()
  await expect(page).toHaveURL(/course\/first-aid\/.*1204/)
})

test('the link in an entry opens the right screen for each type of content', async ({ page }) => {
  await startSignedIn(page)
  for (const [entry, address] of [
    ['e-9', /course\/first-aid\/.*1202$/],
    ['e-17', /en\/events\/open-evening$/],
    ['e-18', /course\/living-with-dementia\//],
    ['e-19', /en\/news\/the-pocket-card$/],
    ['e-21', /en\/pages\/faq$/],
    ['e-20', /en\/librar.*512/],
  ] as const) {
    await open(page, `network/501/entries/${entry}`)
    await page.locator('.link-card').click()
    await expect(page).toHaveURL(address)
  }
})

test('a member views the pictures of an entry, comments in the viewer, and downloads a document', async ({
  page,
  platform,
}) => {
  await startSignedIn(page)
  await openGlobalFeed(page)
  const viewer = page.getByRole('dialog')
  const pictures = await findEntry(page, 'Our day at the sea')
  await expect(pictures.getByRole('button', { name: 'View file' })).toHaveCount(5)
  await expect(pictures).toContainText('+2')
  await pictures.getByRole('button', { name: 'View file' }).first().click()
  await tap(page, 'Previous file')
  await expect(viewer.getByRole('img')).toHaveAttribute('src', /6111\/view.*access_token=/)

  await viewer.getByPlaceholder('Write a comment').fill('What a day')
  await tap(page, 'Publish')
  await expect(viewer).toContainText(/1\s*Comment(?!s)/)
  expect(platform.records.entries.map(({ body }) => body)).toContain('What a day')
  await tap(page, 'Previous')

  const document = await findEntry(page, 'The card for the medication round')
  await document.getByRole('button', { name: 'View file' }).click()
  const download = page.waitForEvent('download')
  await tap(page, 'Download')
  expect((await download).suggestedFilename()).toMatch(/\.pdf$/)

  await viewer.getByRole('button', { name: 'Repost', exact: true }).click()
  await expect(page).toHaveURL(/repostToken=e-12/)
  await expect(viewer).toHaveCount(0)
})

test('a photo is shown in the composer before it has been converted, and is uploaded as a PNG', async ({
  page,
  platform,
}) => {
  const releaseEncoder = await delayRequests(page, /encode-picture/)
  await startSignedIn(page)
  const buffer = await page.screenshot({ type: 'jpeg' })
  await open(page, 'network/501/entries/create')
  await chooseFile(page.locator('.em__action.is-mobile-image'), {
    name: 'ward.jpg',
    mimeType: 'image/jpeg',
    buffer,
  })
  await expect(page.getByRole('progressbar')).toBeVisible()
  await expect(page.getByText('ward.png')).toBeVisible()

  releaseEncoder()
  await expect
    .poll(() => platform.requestsTo('POST /files/v2/files')[0]?.body)
    .toMatchObject({ filename: expect.stringMatching(/-ward\.png$/) })
})
