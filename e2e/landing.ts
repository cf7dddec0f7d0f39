import { expect, type Locator, type Page } from '@playwright/test'

/** The menu button of the navigation bar. Entries in the feed can have a menu button too. */
export const menuButton = (page: Page) =>
  page.locator('.navigation-bar').getByRole('button', { name: 'Menu' })

/** Scrolls down the feed, which loads more pages, until the element exists. Then scrolls it into view. */
export async function scrollFeedTo(page: Page, goal: Locator) {
  await expect(async () => {
    if ((await goal.count()) === 0) await page.locator('.feed > *').last().evaluate(bringIntoView)
    expect(await goal.count()).toBeGreaterThan(0)
  }).toPass({ intervals: [50] })
  await goal.evaluate(bringIntoView)
}

/**
 * Scrolls to a course in the feed and returns its card. Takes the first, because a course can be listed
 * twice.
 */
export async function findCourse(page: Page, slug: string) {
  const row = page.locator(`[data-course="${slug}"]`).first()
  await scrollFeedTo(page, row)
  return row.getByRole('article')
}

const bringIntoView = (element: Element) => element.scrollIntoView({ block: 'center' })
