import { heartRhythmVideo } from '../platform/records/files.ts'
import { video } from '../platform/records/html.ts'
import { open } from './controls.ts'
import { usePhone } from './phone.ts'
import { startSignedIn } from './sign-in.ts'
import { asForUsers, expect, test } from './test.ts'

test.use(asForUsers)

test('a phone shows push messages as text, and opens copies of files with its own apps', async ({
  page,
  platform,
}) => {
  const [about] = platform.records.pages
  about!.content.content = '<cavora-library hubs-slug="demo"></cavora-library>'
  platform.records.subscriptions = []
  const phone = await usePhone(page)
  await startSignedIn(page)
  await expect.poll(() => platform.records.subscriptions).toHaveLength(2)
  expect(platform.records.subscriptions[1]).toMatchObject({ uuid: 'push-1', platform: 'Android' })
  await phone.push({ title: 'Tomas <3', body: 'See you at {{ ten }}' })
  await expect(page.getByRole('alert').last()).toHaveText(/Tomas <3\s*See you at \{\{ ten \}\}/)

  await open(page, 'pages/about')
  await page.getByText('Protocols').click()
  await page.getByText('When somebody chokes').click()
  await page.getByText('Download', { exact: true }).click()
  await page.getByText('Open', { exact: true }).click()
  const filePath = expect.stringMatching(/\/library\/when-somebody-chokes-\d+\.pdf$/)
  await expect.poll(() => phone.opened).toEqual([{ filePath, contentType: 'application/pdf' }])
})

test('a video fills the phone, and goes back to its page', async ({ page, platform }) => {
  platform.records.pages[0]!.content.content = video(heartRhythmVideo)
  await usePhone(page)
  await open(page, 'pages/about')
  await page.getByRole('button', { name: 'Play Video' }).tap()
  const player = page.locator('.video-js')
  const { width } = (await player.boundingBox())!

  await page.getByRole('button', { name: 'Fullscreen', exact: true }).tap()
  await expect.poll(() => player.boundingBox()).toEqual({ x: 0, y: 0, ...page.viewportSize() })
  await page.getByRole('button', { name: 'Exit Fullscreen' }).tap()
  await expect.poll(async () => (await player.boundingBox())!.width).toBe(width)
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible()
})
