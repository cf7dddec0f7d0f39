import type { Page } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { heartRhythmVideo } from '../platform/records/files.ts'
import { video } from '../platform/records/html.ts'
import { open } from './controls.ts'
import { expect, test } from './test.ts'

const viewFile = 'GET /files/v2/:id/view'

/** Opens a hub page with this content. */
async function openPage(page: Page, platform: Platform, content: string) {
  const about = platform.records.pages.find(({ slug }) => slug === 'about')!
  about.content.content = content
  await open(page, 'pages/about')
}

const play = (page: Page) => page.getByRole('button', { name: 'Play Video' }).tap()

/** Returns a property of the video element that the player uses. */
const read = <K extends keyof HTMLVideoElement>(page: Page, field: K) =>
  page.locator('video').evaluate((video, field) => (video as HTMLVideoElement)[field], field)

test('a video on a page plays with subtitles, can skip ahead, and stops when its screen closes', async ({
  page,
  platform,
}) => {
  await openPage(page, platform, video(heartRhythmVideo))
  await play(page)
  await expect(page.getByText('Push with the beat')).toBeVisible()
  await expect.poll(() => read(page, 'currentTime')).toBeGreaterThan(0.5)

  const bar = page.getByRole('slider', { name: 'Progress Bar' })
  const { width } = (await bar.boundingBox())!
  await bar.click({ position: { x: width * 0.6, y: 2 } })
  await expect.poll(() => read(page, 'currentTime')).toBeGreaterThan(10)
  await expect(page.getByText('Let the chest come up')).toBeVisible()

  const element = await page.locator('video').elementHandle()
  await page.getByRole('button', { name: 'Back', exact: true }).click()
  await expect(page.locator('video')).toHaveCount(0)
  expect(await element!.evaluate((video) => (video as HTMLVideoElement).paused)).toBe(true)
})

test('with large letters, all choices in the menus of the video player are still inside the video', async ({
  page,
  platform,
}) => {
  await openPage(page, platform, video(heartRhythmVideo))
  await page.evaluate(() => void (document.documentElement.style.fontSize = '150%'))
  await play(page)
  await page.getByRole('button', { name: 'Playback Rate' }).tap()
  const fastest = await page.getByRole('menuitemradio', { name: '3x' }).boundingBox()
  const player = await page.locator('.video-js').boundingBox()
  expect(fastest!.y).toBeGreaterThanOrEqual(player!.y)
})

test('an interrupted video counts down to the next attempt, and continues at the same position', async ({
  page,
  platform,
}) => {
  await page.clock.install()
  await openPage(page, platform, video(heartRhythmVideo))
  await play(page)
  await expect.poll(() => read(page, 'currentTime')).toBeGreaterThan(1)

  platform.answer(viewFile, { status: 404, times: 2 })
  const error = page.getByRole('alert')
  await page.getByRole('button', { name: 'Quality' }).tap()
  await page.getByRole('menuitemradio', { name: '480p' }).tap()
  await expect(error).toContainText(/Media Error.*Retrying in: (20|1[5-9])s/)
  await page.clock.runFor(20_000)
  await expect(error).toContainText(/Retrying in: (20|1[5-9])s/)

  await error.getByRole('button', { name: 'Try Again' }).click()
  await expect(error).toBeHidden()
  await expect.poll(() => read(page, 'paused')).toBe(false)
  expect(await read(page, 'currentTime')).toBeGreaterThan(1)
  expect(platform.requestsTo(viewFile).at(-1)!.query.get('quality')).toBe('480')
})

test('a video that fails at the first tap plays once its retry succeeds', async ({
  page,
  platform,
}) => {
  await page.clock.install()
  platform.answer(viewFile, { status: 404, times: 1 })
  await openPage(page, platform, video(heartRhythmVideo))
  await expect.poll(() => platform.requestsTo(viewFile)).toHaveLength(1)
  await play(page)
  await expect(page.getByRole('alert')).toContainText('Retrying in')
  await page.clock.runFor(20_000)
  await expect.poll(() => read(page, 'currentTime')).toBeGreaterThan(0.5)
})

test('a live stream also plays from a host that is not in the settings of the build', async ({
  page,
  platform,
}) => {
  const host = 'https://live.example.org'
  await page.route(`${host}/**`, async (route) => {
    const answer = await platform.fetch(
      new Request(route.request().url().replace(host, 'http://streams.localhost:8100')),
    )
    const body = Buffer.from(await answer.arrayBuffer())
    await route.fulfill({ body, headers: { 'access-control-allow-origin': '*' } })
  })
  const url = `{src: '${host}/heart-rhythm/live.m3u8', type: 'application/x-mpegURL'}`
  await openPage(page, platform, `<video-player type="external" url="${url}"></video-player>`)
  await play(page)
  await expect.poll(() => read(page, 'paused')).toBe(false)
  await expect.poll(() => read(page, 'videoWidth')).toBe(854)
})
