import type { Locator, Page } from '@playwright/test'
import type { Records } from '../../platform/records/records.ts'

/** A screen, and how one comes to it. */
export interface Screen {
  name: string
  /** Nobody, or a person of the demo hub by their first name. */
  who: 'visitor' | 'Noor' | 'Lucas' | 'Amira'
  /** Below that of the hub. */
  address: string
  /** The buttons that lead on from there, one after the other. */
  taps?: (string | RegExp)[]
  /** What is there once it stands. Not a text of a record, which may be missing. */
  shows(page: Page): Locator
  /** Optional fields without which the way leads elsewhere; the sparse mood spares them. */
  needs?: string[]
  /** Requests on the way to it that do not fail, so that its own can. */
  spares?: string[]
  /** Changes the demo hub, where that has no such screen. */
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

/** A page of the hub that holds this markup. */
export const hubPage = (markup: string, ...needs: string[]) => ({
  address: 'pages/about',
  needs: ['content.content', ...needs],
  spares: ['GET /qln/v2/hubs/demo/pages/about'],
  prepare: ({ pages }: Records) => void (pages[0]!.content.content = markup),
})
