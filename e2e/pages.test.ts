import { localDeployment } from '../settings/deployment.ts'
import { link, open, tap } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { openAs, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const requestTo = (path: string) => `GET /qln/v2/hubs/demo/pages/${path}`

test('a visitor follows the links to a subpage, and goes back through its parent page', async ({
  page,
  platform,
}) => {
  await open(page, 'pages/about')
  await expect(page.getByText(`${platform.records.hub.content.name} belongs to`)).toBeVisible()
  await expect(page.getByRole('heading', { name: 'You are welcome here' })).toBeVisible()

  await page.getByRole('link', { name: 'What we look up in a shift' }).click()
  await expect(page.getByRole('heading', { name: 'Wiki' })).toBeVisible()
  await page.getByRole('link', { name: 'Alone on the night shift' }).click()
  await expect(page).toHaveURL(/\/pages\/wiki\/night-shift$/)
  await expect(page).toHaveTitle(/^Alone on the night shift \| Ravelinde/)

  const back = page.getByRole('button', { name: 'Back' })
  await back.click()
  await expect(page.getByRole('heading', { name: 'Wiki' })).toBeVisible()
  await back.click()
  await expect(page).toHaveURL(/\/introduction\/welcome$/)
})

test('a hub page can greet a member by name', async ({ page }) => {
  await openAs(page, 'Noor', 'pages/about')
  await expect(page.getByRole('heading', { name: 'Good to have you, Noor' })).toBeVisible()
})

test('a link to the events of a page scrolls to them once they have loaded', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = `
    <cavora-news limit="1"></cavora-news><cavora-events></cavora-events>
    <div style="height: 900px"></div>`
  const releaseNews = await delayRequests(page, /\/hubs\/demo\/news\b/)
  const releaseEvents = await delayRequests(page, /\/hubs\/demo\/events\b/)
  await open(page, 'pages/about#eventsSec')
  // Disable scroll anchoring, as on iOS, so that the app itself has to keep the events in view.
  await page.addStyleTag({ content: '* { overflow-anchor: none }' })
  await expect(page.getByRole('progressbar')).toHaveCount(2)
  releaseNews()
  await expect(page.getByRole('progressbar')).toHaveCount(1)
  releaseEvents()
  await expect(page.getByRole('heading', { name: 'Events' })).toBeInViewport()
})

test('the page about joining the hub leads to the sign-up form', async ({ page }) => {
  await open(page, 'pages/how-to-join')
  await page.getByRole('button', { name: 'Create account' }).click()
  await expect(page).toHaveURL(/\/authentication\/sign-up/)
})

test('an external link asks for confirmation before it opens', async ({ page, context }) => {
  await open(page, 'pages/wiki/night-shift')
  const link = page.getByRole('link', { name: 'the guideline' })
  const question = page.getByRole('dialog', { name: 'External link' })
  await link.click()
  await expect(question).toContainText('https://www.example.org/falls')
  await expect(question).toContainText('Ravelinde Academy vzw is not responsible')
  await question.getByText('Cancel').click()
  await expect(question).toBeHidden()

  await link.click()
  const opened = context.waitForEvent('page')
  await question.getByRole('button', { name: 'Proceed' }).click()
  expect((await opened).url()).toMatch(/example\.org|^about:blank$|^chrome-error/)
  await expect(page).toHaveURL(/\/pages\/wiki\/night-shift$/)
})

test("the hub's own text about external links can contain its name", async ({ page, platform }) => {
  platform.records.hubSettings.push({ type: 'CUSTOM_TRANSLATION_KEY', value: 'ravelinde' })
  platform.records.translations['en/ravelinde'] = {
    EXTERNAL_LINK_DESCRIPTION_1: 'You leave {{ hubName }}.',
  }
  await open(page, 'pages/wiki/night-shift')
  await page.getByRole('link', { name: 'the guideline' }).click()
  await expect(page.getByText('You leave Ravelinde Academy vzw.')).toBeVisible()
})

test('a missing picture is replaced by a placeholder, or by nothing if it has the attribute silence-error', async ({
  page,
  platform,
}) => {
  platform.answer('GET /55/view', { status: 404 })
  const [about] = platform.records.pages
  const address = `${localDeployment.CAVORA_IMAGES_HOST}/55/view`
  about!.content.content = `<img alt="The garden" src="${address}"><img title="Leaf" silence-error src="${address}">
    <picture><source srcset="${address}"><img alt="The gate" src="images/a.png"></picture>`
  await open(page, 'pages/about')
  const drawing = 'assets/images/image-not-found.svg'
  await expect(page.getByAltText('The garden')).toHaveAttribute('src', drawing)
  await expect(page.getByAltText('The gate')).toHaveAttribute('src', drawing)
  await expect(page.getByTitle('Leaf')).toHaveAttribute('src', /^data:/)
})

test.describe('a hub page is shown as missing only if it does not exist', () => {
  test("a missing page is replaced by the hub's own not-found page, which has a button to the home screen", async ({
    page,
    platform,
  }) => {
    await open(page, 'pages/gone')
    await expect(page.getByText('It may have a new name')).toBeVisible()
    expect(platform.requestsTo(requestTo('gone'))).toHaveLength(1)
    await page.getByRole('button', { name: 'Home' }).click()
    await expect(page).toHaveURL(/\/introduction\/welcome$/)
  })

  test('a missing page leads to the error screen if the hub has no not-found page', async ({
    page,
    platform,
  }) => {
    const { pages } = platform.records
    pages.splice(0, pages.length)
    await open(page, 'pages/gone')
    await expect(page.getByRole('alert')).toContainText('state-not-found')
  })

  test('a page that the service fails to return is not shown as missing, and can be requested again', async ({
    page,
    platform,
  }) => {
    platform.answer(requestTo('about'), { status: 503, times: 2 })
    await open(page, 'pages/about')
    await tap(page, 'Try Again')
    await expect(page).toHaveTitle(/^About/)
  })

  test('a page that can only be requested with a new token is not shown as missing, and opens', async ({
    page,
    platform,
  }) => {
    await startSignedIn(page)
    platform.answer(requestTo('about'), { status: 401, times: 1 })
    await open(page, 'pages/about')
    await expect(page).toHaveTitle(/^About/)
  })
})

test('the markup of a page can neither cover the screen nor show the app in an iframe', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = `
    <div style="position: fixed; inset: 0; z-index: 99999; background: red">Look</div>
    <iframe src="/#/demo/be/en/pages/about"></iframe>`
  await open(page, 'pages/about')
  await expect(page.getByText('Look')).toBeVisible()
  await expect(page.locator('iframe')).toBeHidden()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(page).toHaveURL(/\/introduction\/welcome$/)
})

test('links on a page scroll to its anchors and open screens of the app', async ({
  page,
  platform,
}) => {
  const chapter = `<h2>On the ward</h2><p>${'Wash your hands before and after. '.repeat(9)}</p>`
  platform.records.pages[0]!.content.content = `
    <a href="#further">Down</a>${chapter.repeat(30)}<h2 id="further">Further</h2>
    <a href="/demo/be/en/pages/faq">Questions</a>${chapter.repeat(10)}`
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await open(page, 'pages/about')
  await page.getByRole('link', { name: 'Down' }).click()
  await expect(page.getByText('Further')).toBeInViewport()
  await page.getByRole('link', { name: 'Questions' }).click()
  await expect(page).toHaveURL(/#\/demo\/be\/en\/pages\/faq$/)
})

test('content that is wider than the screen can be scrolled sideways', async ({
  page,
  platform,
}) => {
  platform.records.pages[0]!.content.content = `
    <div style="width: 60rem; text-align: right"><b>On the right</b></div>`
  await open(page, 'pages/about')
  await page.locator('.page-markup').hover()
  await page.mouse.wheel(600, 0)
  await expect(page.getByText('On the right')).toBeInViewport({ ratio: 1 })
})

test('a dialog with a hub page closes when a link on that page opens a screen, and stays open when the screen behind it changes otherwise', async ({
  page,
  platform,
}) => {
  const notice = platform.records.pages.find(({ slug }) => slug === 'legal-notice')!
  notice.content.content = `<a href="#us">Us</a> <a href="/demo/be/en/pages/faq">FAQ</a>
    <cavora-page-not-found-page></cavora-page-not-found-page>`
  await openAs(page, 'Noor', 'settings/legal')
  await tap(page, 'Who we are')
  const dialog = page.getByRole('dialog', { name: 'Who we are' })
  await link(dialog, 'Us').click()
  await open(page, 'news/')
  await expect(page).toHaveTitle(/News/)
  await link(dialog, 'FAQ').click()
  await expect(dialog).toBeHidden()
  await expect(page).toHaveURL(/\/pages\/faq$/)

  await open(page, 'settings/legal')
  await tap(page, 'Who we are')
  await tap(dialog, 'Home')
  await expect(dialog).toBeHidden()
  await expect(page).not.toHaveURL(/\/legal$/)
})

test('expressions in the titles of pages and news are evaluated wherever these titles are shown', async ({
  page,
  platform,
}) => {
  const { hub, news, pages } = platform.records
  hub.content.name = 'Ravelinde'
  news[0]!.content.title = 'New at {{ hub.content.name }}'
  pages[0]!.content.title = 'About {{ hub.content.name }}'
  pages[0]!.menu = 'BOTH'
  pages[0]!.content.content = '<cavora-news-page></cavora-news-page><cavora-links></cavora-links>'
  await open(page, 'pages/about')
  await expect(page).toHaveTitle('About Ravelinde | Ravelinde')
  await expect(link(page, 'About Ravelinde')).toBeVisible()
  await link(page, 'New at Ravelinde').click()
  await expect(page).toHaveTitle('New at Ravelinde | Ravelinde')
})

test('the support text of the hub can use icons that are not built into the app', async ({
  page,
  platform,
}) => {
  platform.records.hub.content.support = '<i class="fa fa-rocket"></i> Off we go'
  await openAs(page, 'Noor', 'settings/legal')
  // The rocket icon is not built into the app, so the app has to load the complete icon set to show it.
  const sign = () =>
    page.locator('.fa-rocket').evaluate((icon) => getComputedStyle(icon).getPropertyValue('--fa'))
  await expect.poll(sign).not.toBe('')
})

test('a page of a course can replace its content by a notice while offline', async ({
  page,
  context,
}) => {
  await open(page, 'course/first-aid/pages/about')
  await expect(page).toHaveTitle(/^About this course \| First aid/)
  const course = page.getByRole('heading', { name: 'First aid on the ward' })
  await expect(course).toBeVisible()
  await context.setOffline(true)
  await expect(page.getByRole('alert')).toContainText('No connection')
  await expect(course).toBeHidden()
  await context.setOffline(false)
  await expect(course).toBeVisible()
})

test('a banner on the page of a course shows the title and the links of that course', async ({
  page,
  platform,
}) => {
  const about = platform.records.coursePages['first-aid']!.find(({ slug }) => slug === 'about')!
  about.content.content = '<cavora-banner></cavora-banner>'
  await open(page, 'course/first-aid/pages/about')
  await expect(page.locator('.banner h1')).toHaveText('First aid on the ward')
  await page.getByRole('link', { name: 'Learn more' }).click()
  await expect(page).toHaveURL(/\/first-aid\/introduction\/features$/)
})

test('the buttons of a banner are visible without scrolling, even if text comes before it', async ({
  page,
  platform,
}) => {
  const words = 'word '.repeat(30)
  platform.records.pages[0]!.content.content = `<p>${words}</p><cavora-banner></cavora-banner><p>${words}</p>`
  await page.setViewportSize({ width: 390, height: 600 })
  await open(page, 'pages/about')
  await expect(page.locator('.banner__ways')).toBeInViewport({ ratio: 1 })
})
