import { expect, test } from './test.ts'

test('the app loads the style sheet of the hub, and reports each screen view to the analytics service', async ({
  page,
  platform,
}) => {
  platform.records.hubSettings.push({ type: 'GOOGLE_ANALYTICS_CODE', value: 'UA-7-7' })
  await page.goto('/')
  await expect(page.locator('body')).toHaveClass(/hub-demo/)
  await expect(page.locator('body')).toHaveClass(/state-introduction-welcome/)
  await expect
    .poll(() => page.evaluate(() => [...document.styleSheets].map(({ href }) => href).join()))
    .toMatch(/styles\/hub-demo\.mobile\.css\?noCache=\d+/)

  const views = () =>
    platform
      .requestsTo('POST /collect')
      .map(({ body }) => Object.fromEntries(new URLSearchParams(body as string)))
      // The app reports a screen view to its own and to the hub's analytics account at the same time, so sort
      // the two reports, which can arrive in any order.
      .sort((one, other) => one.tid!.localeCompare(other.tid!))
  await expect.poll(views).toMatchObject([
    { tid: 'UA-00000000-1', dl: expect.stringMatching(/\/introduction\/welcome$/) },
    { tid: 'UA-7-7', dl: expect.stringMatching(/\/introduction\/welcome$/) },
  ])
})

test("the hub's own styles also override those of a screen that opens later", async ({ page }) => {
  await page.route('**/styles/hub-demo.mobile.css*', (route) =>
    route.fulfill({ contentType: 'text/css', body: '.hub-demo .authentication { gap: 7px }' }),
  )
  await page.goto('/')
  await expect(page.locator('link[href*="hub-demo"]')).toBeAttached()
  await page.getByRole('button', { name: 'Login' }).click()
  await expect(page.locator('.authentication')).toHaveCSS('row-gap', '7px')
})

test('the app runs no inline scripts, and stores the URL that opened it without the access token', async ({
  page,
}) => {
  await page.goto('/')
  const ran = await page.evaluate(() => {
    const script = document.createElement('script')
    script.textContent = 'window.ran = true'
    document.head.append(script)
    return 'ran' in window
  })
  expect(ran).toBe(false)

  const kept = await page.evaluate(() => {
    window.handleOpenURL!('zolvadi://demo/be/en/news?access_token=secret&page=2')
    return localStorage.getItem('external-load-client')
  })
  expect(kept).toBe('zolvadi://demo/be/en/news?access_token=&page=2')
})
