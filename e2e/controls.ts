import type { Locator, Page } from '@playwright/test'

type Place = Page | Locator
type Files = Parameters<Locator['setInputFiles']>[0]

/** Goes to an address below that of the demo hub. */
export const open = (page: Page, address: string) => page.goto(`/#/demo/be/en/${address}`)

export const button = (place: Place, name: string | RegExp) =>
  place.getByRole('button', { name, exact: true })
export const link = (place: Place, name: string | RegExp) =>
  place.getByRole('link', { name, exact: true })
export const title = (page: Page) => page.getByRole('heading', { level: 1 })

export const tap = (place: Place, name: string | RegExp) => button(place, name).click()

/** The key of the phone. */
export const pressBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('backbutton')))

/** Taps what opens the phone's chooser, and takes a file there. */
export async function chooseFile(opener: Locator, file: Files) {
  const chooser = opener.page().waitForEvent('filechooser')
  await opener.click()
  await (await chooser).setFiles(file)
}

/** One of which only the name matters. */
export const fileNamed = (name: string) => ({ name, mimeType: '', buffer: Buffer.from('anything') })
