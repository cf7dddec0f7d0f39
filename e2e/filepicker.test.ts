import type { Page } from '@playwright/test'
import { pressBack } from './controls.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

/** Opens the file picker with its button on a hub page, and returns the dialog. */
async function openPicker(page: Page) {
  await page.getByRole('button', { name: 'Choose a poster' }).click()
  return page.getByRole('dialog')
}

test.beforeEach(async ({ page, platform }) => {
  const { content } = platform.records.pages[0]!
  content.content = '<filepicker options="image">Choose a poster</filepicker>'
  await openAs(page, 'Noor', 'pages/about')
})

test('a member uploads a file with the file picker', async ({ page, platform }) => {
  const dialog = await openPicker(page)
  const picker = dialog.frameLocator('iframe')
  await picker.getByLabel('Choose a file').setInputFiles('platform/media/heart-rhythm.jpg')
  await expect(dialog).toBeHidden()
  expect(platform.records.files.at(-1)).toMatchObject({ filename: 'heart-rhythm', type: 'IMAGE' })
  const [asked] = platform.requestsTo('POST /files/v2/files')
  expect(asked?.query.get('path')).toBe('Images/')

  await (
    await openPicker(page)
  )
    .frameLocator('iframe')
    .getByRole('button', { name: 'Close' })
    .click()
  await expect(dialog).toBeHidden()
})

test('messages from outside the iframe of the file picker cannot close it, and get no access token', async ({
  page,
}) => {
  const dialog = await openPicker(page)
  const answers = await page.evaluate(async () => {
    const heard: unknown[] = []
    addEventListener('message', ({ data }) => heard.push(data))
    for (const message of ['REQUESTING_TOKEN', '{"type":"filepickerCloseModal"}']) {
      postMessage(message, '*')
    }
    // Wait until two more messages have arrived. Messages arrive in order, so if the app had sent a token in
    // response to the first messages, it would be here by now.
    for (const last of ['one', 'two']) {
      await new Promise((resolve) => {
        addEventListener('message', ({ data }) => data === last && resolve(data))
        postMessage(last, '*')
      })
    }
    return heard.filter((data) => String(data).includes('access_token'))
  })
  expect(answers).toEqual([])
  await expect(dialog).toBeVisible()
})

test('the file picker can be closed if its page fails to load', async ({ page, platform }) => {
  platform.answer('GET /filepicker', { isLost: true })
  for (const leave of [
    () => page.getByRole('button', { name: 'Close' }).click(),
    () => pressBack(page),
  ]) {
    const dialog = await openPicker(page)
    await leave()
    await expect(dialog).toBeHidden()
  }
})
