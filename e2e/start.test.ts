import { link } from './controls.ts'
import { delayRequests } from './delay-requests.ts'
import { menuButton } from './landing.ts'
import { openAs } from './sign-in.ts'
import { withAnimationsAndPrefetch, expect, takeErrors, test } from './test.ts'

const hub = 'GET /qln/v1/instance'

test.use(withAnimationsAndPrefetch)

test('the app shows the hub to a visitor, and loads it only once', async ({ page, platform }) => {
  platform.records.hub.content.title = 'Learning that stays with you'
  await page.goto('/')
  await expect(page.getByRole('heading')).toHaveText('Learning that stays with you')
  await expect(page).toHaveURL(/#\/demo\/be\/en\/introduction\/welcome$/)

  await expect.poll(() => platform.requestsTo('GET /qln/v1/course')).toHaveLength(1)
  const reads = platform.requestsTo(hub)
  expect(reads.map(({ headers }) => headers)).toEqual([
    expect.objectContaining({
      'x-orvn-cavora': 'demo',
      'x-orvn-country': 'be',
      'x-orvn-language': 'en',
    }),
  ])
  expect(reads[0]?.headers).not.toHaveProperty('authorization')
})

for (const [what, address] of [
  ['the name of another hub', '/#/elsewhere/be/en/introduction/features'],
  ['no country and no language', '/#/demo/introduction/features'],
  ['unknown parts after the name of the screen', '/#/demo/be/en/introduction/features/a/b?c=d'],
]) {
  test(`a URL with ${what} still opens the right screen of the app's own hub`, async ({ page }) => {
    await page.goto(address!)
    await expect(page).toHaveURL(/#\/demo\/be\/en\/introduction\/features(\?c=d)?$/)
  })
}

test('a URL that matches no screen leads to the welcome screen', async ({ page, platform }) => {
  await page.goto('/#/demo/be/en/no/such/%E0%A4%A')
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
  await page.evaluate(() => (location.hash = '#/demo/be/en' + '/nonsense'.repeat(500)))
  await expect(page).toHaveURL(/#\/demo\/be\/en\/introduction\/welcome$/)
})

test('the app starts without an error if the first two requests for the hub fail', async ({
  page,
  platform,
}) => {
  platform.answer(hub, { status: 500, times: 2 })
  await page.goto('/')
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
  expect(platform.requestsTo(hub)).toHaveLength(3)
})

test('after six failed requests for the hub, the app shows an error, and the user can try again', async ({
  page,
  platform,
}) => {
  platform.answer(hub, { status: 500, body: { error: 'DOWN' } })
  await page.goto('/#/demo/be/en/introduction/features')
  await expect(page.getByRole('alert')).toContainText('Please, try again in a few minutes')
  expect(platform.requestsTo(hub)).toHaveLength(6)
  await expect
    .poll(() => platform.requestsTo('POST /reports'))
    .toMatchObject(
      Array(6).fill({
        body: { context: expect.stringMatching(/\/instance-500$/), severity: 'warning' },
      }),
    )

  platform.reset()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page).toHaveURL(/#\/demo\/be\/en\/introduction\/features$/)
  await expect(page.getByRole('alert')).toBeHidden()
})

test('a request for the hub that gets no response times out, and the user can try again', async ({
  page,
  platform,
}) => {
  await page.clock.install()
  await page.route('**/qln/v1/instance', () => undefined, { times: 1 })
  const asked = page.waitForRequest('**/qln/v1/instance')
  await page.goto('/')
  await asked
  await page.clock.runFor(15_000)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
  await expect(page.getByRole('alert')).toBeHidden()
})

test('an app that is started offline says so, and continues by itself once it is online', async ({
  page,
  context,
  platform,
}) => {
  platform.answer(hub, { isLost: true })
  await page.goto('/')
  await expect(page.getByRole('alert')).toContainText('Something went wrong')
  await context.setOffline(true)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('alert')).toContainText('You are currently offline')

  platform.reset()
  await context.setOffline(false)
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
})

test('a first screen whose code fails to load can be loaded again', async ({ page, platform }) => {
  const view = '**/*.features.mobile-*.js'
  await page.route(view, (route) => route.abort())
  await page.goto('/#/demo/be/en/introduction/features')
  await expect(page.getByRole('alert')).toBeVisible()
  await expect.poll(() => takeErrors(platform)).toMatchObject([{ context: 'change of screens' }])
  await page.unroute(view)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByText(platform.records.hub.content.description)).toBeVisible()
})

test('the welcome screen does not wait for the UI kit and the texts, and the next screen does', async ({
  page,
}) => {
  const release = await delayRequests(page, /\/(kit|english)-[^/]*\.js$/)
  await page.goto('/')
  await expect(page.getByRole('button')).toHaveText(['Sign up', 'Login'])
  await expect(page.locator('body')).not.toContainText(/[A-Z]+_[A-Z]+/)
  await expect(page.locator('ion-app :not(:defined)')).toHaveCount(0)

  await page.getByRole('link', { name: 'Learn more' }).click()
  await expect(page).toHaveURL(/welcome$/)
  release()
  await expect(page).toHaveURL(/features$/)
  await expect(page.locator('ion-content:defined')).toBeVisible()
})

test('the other screens are preloaded once the first one is shown', async ({ page }) => {
  const fetched = page.waitForResponse('**/*.features.mobile-*.js')
  await page.goto('/')
  await fetched
  await expect(page).toHaveURL(/welcome$/)
})

test('offline, the app starts on a screen that was shown before, and another screen shows that it needs a connection', async ({
  page,
  platform,
}) => {
  const { title } = platform.records.hub.content
  await page.goto('/')
  await expect(page.getByRole('heading')).toHaveText(title)
  await expect.poll(() => platform.requestsTo('GET /qln/v1/instance/region')).toHaveLength(1)

  // The device has the app's own files, but no service responds.
  await page.route('**/qln/**', (route) => route.abort())
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'onLine', { configurable: true, value: false })
  })
  await page.goto('/?off-line')
  await expect(page.getByRole('heading')).toHaveText(title)
  await page.getByRole('link', { name: 'Learn more' }).click()
  await expect(page).toHaveURL(/\/errors\/state-offline$/)
  await expect(page.getByText('You are currently offline')).toBeVisible()

  await page.unroute('**/qln/**')
  await page.evaluate(() => {
    Object.defineProperty(navigator, 'onLine', { value: true })
    window.dispatchEvent(new Event('online'))
  })
  await expect.poll(() => platform.requestsTo(hub)).toHaveLength(2)
})

test('a member who has started the app offline gets the current content once the app is online', async ({
  page,
  platform,
}) => {
  await openAs(page, 'Noor', 'feed')
  await expect(menuButton(page)).toBeVisible()
  await expect.poll(() => platform.requestsTo('GET /qln/v1/instance/region')).toHaveLength(1)
  // Simulate that the phone moves the app to the background, because the app then stores the hub for a start
  // without a connection.
  await page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await page.route('**/qln/**', (route) => route.abort())
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'onLine', { configurable: true, value: false })
  })
  await page.reload()
  await expect(menuButton(page)).toBeVisible()

  await page.unroute('**/qln/**')
  await page.evaluate(() => {
    Object.defineProperty(navigator, 'onLine', { value: true })
    window.dispatchEvent(new Event('online'))
  })
  await expect(page.getByRole('article').first()).toBeVisible()
  await menuButton(page).click()
  await link(page, 'News').click()
  await expect(page).toHaveURL(/\/news/)
})

test('Back cancels a page that is still loading, and Forward loads it again', async ({ page }) => {
  await page.goto('/#/demo/be/en/pages/about')
  await expect(page).toHaveTitle(/^About/)
  await page.route('**/pages/faq*', () => {}, { times: 1 })
  const asked = page.waitForRequest('**/pages/faq*')
  await page.evaluate(() => (location.hash = '/demo/be/en/pages/faq'))
  await asked
  await page.goBack()
  // The loading overlay must be gone, although the response has never arrived.
  await page.getByRole('heading').first().click({ timeout: 5000 })
  await expect(page).toHaveURL(/about$/)
  await page.goForward()
  await expect(page).not.toHaveTitle(/^About/)
})
