import type { Locator, Page } from '@playwright/test'
import type { Records } from '../../platform/records/records.ts'

/** A screen, and how a test opens it. */
export interface Screen {
  name: string
  /** Who opens the screen: a visitor, or a person of the demo hub by their first name. */
  who: 'visitor' | 'Noor' | 'Lucas' | 'Amira'
  /** The URL of the screen, without the part for the hub, such as "events". */
  address: string
  /** The names of the buttons to tap after that, in this order. */
  taps?: (string | RegExp)[]
  /**
   * An element that exists once the screen is shown. Must not depend on text from a record, which may be
   * missing.
   */
  shows(page: Page): Locator
  /** Optional fields that the mood 'sparse' keeps, because the screen cannot be reached without them. */
  needs?: string[]
  /** Requests that do not fail, because the screen cannot be reached without them. */
  spares?: string[]
  /** Changes the records before the app starts, if the demo hub does not have this screen. */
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

/** Returns the fields of a screen that shows a hub page with this markup. */
export const hubPage = (markup: string, ...needs: string[]) => ({
  address: 'pages/about',
  needs: ['content.content', ...needs],
  spares: ['GET /qln/v2/hubs/demo/pages/about'],
  prepare: ({ pages }: Records) => void (pages[0]!.content.content = markup),
})
