import type { Locator, Page } from '@playwright/test'

type Place = Page | Locator
type Files = Parameters<Locator['setInputFiles']>[0]

/** Opens a URL of the demo hub, such as "settings/profile". */
export const open = (page: Page, address: string) => page.goto(`/#/demo/be/en/${address}`)

export const button = (place: Place, name: string | RegExp) =>
  place.getByRole('button', { name, exact: true })
export const link = (place: Place, name: string | RegExp) =>
  place.getByRole('link', { name, exact: true })
export const title = (page: Page) => page.getByRole('heading', { level: 1 })

export const tap = (place: Place, name: string | RegExp) => button(place, name).click()

/** Simulates the back key of an Android phone. */
export const pressBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('backbutton')))

/** Taps the element that opens the file chooser, and selects a file. */
export async function chooseFile(opener: Locator, file: Files) {
  const chooser = opener.page().waitForEvent('filechooser')
  await opener.click()
  await (await chooser).setFiles(file)
}

/** Creates a file to upload, for tests in which only its name matters. */
export const fileNamed = (name: string) => ({ name, mimeType: '', buffer: Buffer.from('anything') })
