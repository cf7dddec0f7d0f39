import type { Page } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { button, chooseFile, fileNamed, tap } from './controls.ts'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

/** Signs in and opens a hub page that contains the library of the hub. */
async function openLibrary(page: Page, platform: Platform, firstname: string) {
  platform.records.pages[0]!.content.content = '<cavora-library></cavora-library>'
  await openAs(page, firstname, 'pages/about')
}

test('a member finds a file in its folder, opens its details and downloads it', async ({
  page,
  platform,
}) => {
  await openLibrary(page, platform, 'Noor')
  await tap(page, 'Protocols')
  await expect(page.getByRole('button', { name: 'Add' })).toBeHidden()
  await tap(page, 'When somebody chokes')
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('PDF')
  const download = page.waitForEvent('download')
  await tap(page, 'Download')
  expect((await download).suggestedFilename()).toBe('When somebody chokes.pdf')
  await tap(page, 'Next')
  await expect(dialog).toContainText('Right resident, right medicine')

  platform.answer('GET /files/v1/:id/view', { status: 500 })
  await tap(page, 'Download')
  await expect(page.getByText('Error while sending your request')).toBeVisible()
  await dialog.getByRole('button', { name: 'Close' }).click()

  // Hubs may omit the scheme of a URL.
  platform.records.library.find(({ id }) => id === 514)!.url = 'example.org/poison-line'
  await tap(page, 'Library')
  await tap(page, 'The national poison line')
  await page.getByRole('link', { name: 'Go To External Link' }).click()
  await expect(page.getByText('https://example.org/poison-line')).toBeVisible()
})

test('an editor adds a file to a folder, and its title and description survive a reload and a failed save', async ({
  page,
  platform,
}) => {
  await openLibrary(page, platform, 'Amira')
  await tap(page, 'Protocols')
  await page.getByText('Add', { exact: true }).click()
  await chooseFile(button(page, 'Document'), {
    ...fileNamed('Night.pdf'),
    mimeType: 'application/pdf',
  })
  // The button "Add" must remain after an upload, so that the editor can add a second document.
  await expect(page.getByText('Add', { exact: true })).toBeVisible()
  await tap(page, 'Edit file')
  await page.getByLabel('Title').fill('Night shift')
  await page.getByLabel('Description').fill('Who to wake, and when')

  await page.reload()
  await tap(page, 'Protocols')
  platform.answer('POST /qln/v2/hubs/demo/libraries', { status: 500, times: 1 })
  await page.getByText('Save', { exact: true }).click()
  await expect(page.getByText('Error while saving the files')).toBeVisible()
  await page.getByText('Save', { exact: true }).click()
  await expect(page.getByRole('button', { name: 'Night shift' })).toBeVisible()
  expect(platform.records.library.at(-1)).toMatchObject({
    content: { title: 'Night shift', description: 'Who to wake, and when' },
    folder: { path: 'protocols' },
  })
  const [stored] = platform.requestsTo('POST /files/v2/files')
  expect(stored?.query.get('path')).toBe('Cavora/demo/library/protocols')
})

for (const [form, tags] of [
  ['records with an id', [{ id: 82, slug: 'first-aid', name: 'First aid' }]],
  ['plain texts', ['First aid']],
] as const) {
  test(`a tag of a library file opens the list of everything with this tag, if the service returns the tags as ${form}`, async ({
    page,
    platform,
  }) => {
    platform.records.library.find(({ id }) => id === 512)!.tags = tags as never
    await openLibrary(page, platform, 'Noor')
    await tap(page, 'Protocols')
    await tap(page, 'When somebody chokes')
    await page.getByRole('dialog').getByRole('link', { name: 'First aid' }).click()
    await expect(page).toHaveURL(/tags\/first-aid/)
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await expect(page.getByRole('link', { name: 'First aid' }).first()).toBeVisible()
  })
}
