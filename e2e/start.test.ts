import { expect, test } from './test.ts'

test('a visitor sees the hub, which is read once', async ({ page, platform }) => {
  platform.records.hub.content.title = 'Learning that stays with you'
  await page.goto('/')
  await expect(page.getByRole('heading')).toHaveText('Learning that stays with you')
  await expect(page).toHaveURL(/#\/demo\/be\/en\/introduction\/welcome$/)

  const reads = platform.requestsTo('GET /qln/v1/instance')
  expect(reads.map(({ headers }) => headers)).toEqual([
    expect.objectContaining({
      'x-orvn-cavora': 'demo',
      'x-orvn-country': 'be',
      'x-orvn-language': 'en',
    }),
  ])
  expect(reads[0]?.headers).not.toHaveProperty('authorization')
})

test('a hub that does not answer says so, reports it and can be asked again', async ({
  page,
  platform,
}) => {
  platform.answer('GET /qln/v1/instance', { status: 500, body: { error: 'DOWN' }, times: 1 })
  await page.goto('/')
  await expect(page.getByRole('alert')).toContainText('We cannot reach the hub')
  await expect
    .poll(() => platform.requestsTo('POST /reports'))
    .toMatchObject([
      { body: { context: expect.stringMatching(/\/instance-500$/), severity: 'warning' } },
    ])

  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
})

test('off line the app says so and goes on by itself', async ({ page, context, platform }) => {
  platform.answer('GET /qln/v1/instance', { isLost: true })
  await page.goto('/')
  await expect(page.getByRole('alert')).toContainText('We cannot reach the hub')
  await context.setOffline(true)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('alert')).toContainText('You are off line')

  platform.reset()
  await context.setOffline(false)
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
})

test('a first screen that cannot be fetched can be asked for again', async ({ page, platform }) => {
  const view = '**/*.welcome.mobile-*.js'
  await page.route(view, (route) => route.abort())
  await page.goto('/')
  await expect(page.getByRole('alert')).toBeVisible()
  await page.unroute(view)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByRole('heading')).toHaveText(platform.records.hub.content.title)
})
