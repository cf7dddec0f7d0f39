import type { Page } from '@playwright/test'
import { link, open, pressBack, tap } from './controls.ts'
import { openAs, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'
import { drag } from './touch.ts'

const card = (page: Page, title: string) => page.getByRole('article').filter({ hasText: title })
const viewerOf = (page: Page) => page.getByRole('dialog').filter({ hasText: 'Download' })

/** Scrolls down until the list has loaded this number of cards. */
const scrollToCount = (page: Page, count: number) =>
  expect(async () => {
    await page.getByRole('article').last().scrollIntoViewIfNeeded()
    expect(await page.getByRole('article').count()).toBe(count)
  }).toPass()

test('a visitor reads the news, and opens a tag to see everything that has it', async ({
  page,
  platform,
}) => {
  await open(page, 'news/')
  await expect(page.getByRole('article')).toHaveCount(10)
  platform.answer('GET /qln/v2/hubs/demo/news', { status: 503, times: 2 })
  await page.getByRole('article').last().scrollIntoViewIfNeeded()
  await tap(page, 'Try Again')
  await scrollToCount(page, 25)

  await card(page, 'A month of first aid').click({ position: { x: 10, y: 10 } })
  await expect(page.getByRole('heading', { name: 'On first aid' })).toBeVisible()
  await link(page, 'The card for your medication round is here').click()
  await expect(page.getByText('four wards caught twice as many')).toBeVisible()
  await expect
    .poll(() => platform.requestsTo('GET /qln/v2/hubs/demo/news').at(-1)?.query.get('excludes'))
    .toBe('202')

  await link(page, 'Medication').first().click()
  await expect(page).toHaveURL(/\/tags\/medication$/)
  await expect(card(page, 'The red vest works')).toBeVisible()
  await expect(card(page, 'Thank you, night shift')).toBeHidden()
  await link(page, 'Remove: Medication').first().click()
  await expect(card(page, 'Thank you, night shift')).toBeVisible()
})

test('pulling down a list sends no request until the finger is lifted, however far it is pulled', async ({
  page,
  platform,
}) => {
  const pages = () =>
    platform.requestsTo('GET /qln/v2/hubs/demo/news').map(({ query }) => query.get('page'))
  await open(page, 'news/')
  await expect(page.getByRole('article')).toHaveCount(10)
  const letGo = await drag(page, [200, 150], [200, 650])
  await expect(page.locator('ion-refresher')).toHaveClass(/refresher-ready/)
  expect(pages()).toEqual(['0'])
  await letGo()
  await expect(page.getByRole('article')).toHaveCount(20)
  expect(pages()).toEqual(['0', '1'])
})

test('a member searches, sees a locked step in the results, and opens a file in a folder of the library', async ({
  page,
}) => {
  await openAs(page, 'Noor', 'pages/discover')
  await tap(page, 'Search')
  await expect(page.getByRole('searchbox')).toBeFocused()
  await page.keyboard.type('chokes\n')
  await expect(card(page, 'Five blows')).toBeVisible()

  await tap(page, 'Filter')
  await page.getByRole('checkbox', { name: 'Library' }).uncheck()
  await tap(page, 'Done')
  await expect(card(page, 'Five blows')).toBeHidden()
  await expect(card(page, "You haven't unlocked this step yet")).toContainText(
    'When somebody chokes',
  )
  await expect(link(page, 'When somebody chokes')).toBeHidden()

  await open(page, 'search?q=size of a badge')
  // The results contain a product and a news article with the same id. Both must be listed.
  await expect(card(page, 'A holder for your pocket cards')).toBeVisible()
  await expect(card(page, 'The card for your medication round is here')).toBeAttached()

  await page.getByRole('searchbox').fill('after a fall')
  await tap(page, 'Search')
  await link(page, 'After a fall').click()
  const viewer = viewerOf(page)
  await expect(viewer).toContainText('After a fall')
  await pressBack(page)
  await expect(viewer).toBeHidden()

  await tap(page, 'Fever at night')
  await expect(viewer).toContainText('Fever at night')
  await expect(page).toHaveURL(/\/library\/541\?path=posters/)
  await page.reload()
  await expect(viewer).toContainText('Fever at night')
  await pressBack(page)
  await expect(page.getByRole('button', { name: 'Fever at night' })).toBeInViewport()

  await tap(page, 'Library')
  await expect(card(page, 'Protocols')).toBeVisible()
  await pressBack(page)
  await expect(card(page, 'The handover')).toBeVisible()
  await expect(page).toHaveURL(/\/library\?path=/)
  await pressBack(page)
  await expect(page.getByRole('searchbox')).toHaveValue('after a fall')
})

test('search results that are pages, events, courses or course steps open the right screens', async ({
  page,
}) => {
  await startSignedIn(page)
  const screens = {
    pages: /\/pages\/about$/,
    event: /\/events\/pain-without-words$/,
    course: /\/course\/first-aid\/introduction/,
    step: /\/course\/first-aid\/classroom\/1201$/,
  }
  for (const [kind, address] of Object.entries(screens)) {
    await open(page, `search?types=${kind}`)
    await expect(page.getByRole('searchbox')).toBeVisible()
    await page.getByRole('article').first().getByRole('heading').getByRole('link').click()
    await expect(page).toHaveURL(address)
    await expect(page.getByRole('searchbox')).toBeHidden()
  }
})

test('the URL of a file opens it in its folder, and the URL of a missing file opens the library', async ({
  page,
}) => {
  await openAs(page, 'Noor', 'library/512')
  await expect(viewerOf(page)).toContainText('When somebody chokes')
  await expect(page).toHaveURL(/\/library\/512\?path=protocols$/)

  await open(page, 'library/1')
  await expect(page.getByText('File not found')).toBeVisible()
  await expect(card(page, 'Protocols')).toBeVisible()
  await expect(page).toHaveURL(/\/library$/)
})

test('the search on a page sends no request until the user scrolls down', async ({
  page,
  platform,
}) => {
  await open(page, 'pages/search')
  await tap(page, 'Filter')
  await page.getByRole('checkbox', { name: 'News' }).uncheck()
  const searches = () => platform.requestsTo('GET /qln/v2/hubs/demo/search')
  expect(searches()).toEqual([])
  await page.mouse.wheel(0, 600)
  await expect(page.getByRole('article').first()).toBeVisible()
  expect(searches()[0]?.query.get('types')).toBe('pages,event,course,libraryFile,product,step')
})

test('a contact form that cannot be sent keeps its text, and can be sent again', async ({
  page,
  platform,
}) => {
  platform.answer('GET /recaptcha/api.js', { status: 503, times: 1 })
  await open(page, 'pages/contact')
  const entries = { Name: 'Els', Country: 'Belgium', Hospital: 'De Brug', Specialty: 'Night care' }
  for (const [label, text] of Object.entries(entries)) {
    await page.getByRole('textbox', { name: `${label} *` }).fill(text)
  }
  await page.getByRole('combobox', { name: 'Graduation *' }).selectOption('Other')
  await expect(page.getByRole('button', { name: 'Send Contact' })).toBeDisabled()
  await page.getByLabel('Message').fill('Tea & biscuits?')

  platform.answer('POST /s/:to', { status: 503, times: 1 })
  await tap(page, 'Send Contact')
  await expect(page.getByText('Error while sending the contact')).toBeVisible()
  await expect(page.getByLabel('Message')).toHaveValue('Tea & biscuits?')
  await tap(page, 'Send Contact')
  await expect(page.getByText('Thank you for contacting us')).toBeVisible()
  await expect(page.getByLabel('Message')).toHaveValue('')

  const fields = {
    _subject: 'CONTACT - Ravelinde Academy',
    _format: 'plain',
    name: 'Els',
    country: 'Belgium',
    hospital: 'De Brug',
    specialty: 'Night care',
    graduation: 'OTHER',
    message: 'Tea & biscuits?',
    'g-recaptcha-response': expect.stringContaining('cavoraContactPage'),
  }
  expect(platform.records.formMails).toEqual([{ to: 'desk.team', fields }])
})

test('the cookie notice links to the cookie settings, and is not shown again once the user has opened them', async ({
  page,
  platform,
}) => {
  const policy = platform.records.pages.find(({ slug }) => slug === 'cookie-policy')!
  policy.content.content = '<p>Read on.</p>'.repeat(60) + policy.content.content
  await open(page, 'pages/discover')
  await page.getByRole('link', { name: 'Cookie Settings Panel' }).click()
  await expect(page.getByText('Your settings.')).toBeInViewport()

  await page.goBack()
  await expect(page.getByRole('heading', { name: 'About' })).toBeVisible()
  await page.reload()
  await expect(page.getByRole('link', { name: 'desk@example.org' })).toBeVisible()
  await expect(page.getByText('This site uses cookies')).toBeHidden()
})

test('a visitor and a member change the language', async ({ page, platform }) => {
  const switcher = page.getByRole('combobox').last()
  await open(page, 'pages/discover')
  await switcher.selectOption('nl')
  await expect(page).toHaveURL(/\/be\/nl\/pages\/discover$/)
  await expect(page.getByText('Vragen? De academie')).toBeVisible()
  await switcher.selectOption('en')
  await expect(page).toHaveURL(/\/be\/en\//)

  await openAs(page, 'Noor', 'pages/contact')
  await expect(page.getByLabel('Country')).toHaveValue('Belgium')
  platform.answer('PUT /profile/v3/:id', { status: 503, times: 1 })
  await switcher.selectOption('fr')
  await tap(page, 'Ok')
  await expect(switcher).toHaveValue('en')

  await switcher.selectOption('fr')
  await expect(page).toHaveURL(/\/be\/fr\/pages\/contact$/)
  expect(platform.records.people[0]!.defaultLanguage).toBe('fr')
})
