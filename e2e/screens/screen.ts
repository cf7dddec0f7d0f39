import type { Locator, Page } from '@playwright/test'
import type { Records } from '../../platform/records/records.ts'

/** A screen, and how a test opens it. */
export interface Screen {
  name: string
  /** Who opens the screen: a visitor, or a person of the demo hub by their first name. */
  who: 'visitor' | 'Noor' | 'Lucas' | 'Amira'
  /** The URL of the screen, without the part for the hub, such as "events". */
  address: string
  /** The names of the buttons that lead from the URL to the screen. The test taps them in this order. */
  taps?: (string | RegExp)[]
  /**
   * Returns an element that exists once the screen is shown. Must not depend on text from a record, which may
   * be missing.
   */
  landmark(page: Page): Locator
  /**
   * Optional fields of records that the screen cannot be reached without. The services return them even in
   * the tests that leave out all other optional fields.
   */
  requiredFields?: string[]
  /**
   * Requests that succeed even in the tests that make the services fail, because the screen cannot be reached
   * without them.
   */
  reliableRequests?: string[]
  /**
   * Changes the records of the local platform before the app starts. Only needed for a screen that the demo
   * hub does not have.
   */
  prepare?(records: Records): void
}

export const text = (words: string) => (page: Page) => page.getByText(words)
export const button = (name: string | RegExp) => (page: Page) =>
  page.getByRole('button', { name, exact: true })
export const link = (name: string) => (page: Page) => page.getByRole('link', { name })
export const field = (label: string) => (page: Page) => page.getByLabel(label)
export const role = (name: Parameters<Page['getByRole']>[0]) => (page: Page) => page.getByRole(name)

export const listed = ['courses.visible']
export const learner = ['courses.scholar', 'approved']

/** Returns the properties of a `Screen` that shows a hub page with this markup. */
export const hubPage = (markup: string, ...requiredFields: string[]) => ({
  address: 'pages/about',
  requiredFields: ['content.content', ...requiredFields],
  reliableRequests: ['GET /qln/v2/hubs/demo/pages/about'],
  prepare: ({ pages }: Records) => void (pages[0]!.content.content = markup),
})
