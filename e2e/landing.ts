import { expect, type Locator, type Page } from '@playwright/test'

/** That of the bar: an entry in the feed may have a menu too. */
export const menuButton = (page: Page) =>
  page.locator('.navigation-bar').getByRole('button', { name: 'Menu' })

/** Down the feed, page after page, until it has something; that is in view then. */
export async function scrollFeedTo(page: Page, goal: Locator) {
  await expect(async () => {
    if ((await goal.count()) === 0) await page.locator('.feed > *').last().evaluate(bringIntoView)
    expect(await goal.count()).toBeGreaterThan(0)
  }).toPass({ intervals: [50] })
  await goal.evaluate(bringIntoView)
}

/** The card of a course in the feed: the first, since a course can stand there twice. */
export async function findCourse(page: Page, slug: string) {
  const row = page.locator(`[data-course="${slug}"]`).first()
  await scrollFeedTo(page, row)
  return row.getByRole('article')
}

const bringIntoView = (element: Element) => element.scrollIntoView({ block: 'center' })
