import type { Page } from '@playwright/test'
import { openAs } from './sign-in.ts'
import { expect, test } from './test.ts'

/** Returns the URLs of the pictures for which the browser shows its icon for a broken picture. */
const brokenPictures = (page: Page) =>
  page
    .locator('img')
    .evaluateAll((pictures: HTMLImageElement[]) =>
      pictures
        .filter(({ src, complete, naturalWidth }) => src && complete && !naturalWidth)
        .map(({ src }) => src),
    )

const screens = {
  'the profile picture': 'settings',
  'the pictures of events, videos and maps': 'events',
  'the pictures of courses': 'feed',
  'the covers of library files': 'library?path=posters',
  'the pictures on a hub page': 'pages/about',
}

for (const [what, address] of Object.entries(screens)) {
  test(`no icon for a broken picture appears on the screen if ${what} cannot be loaded`, async ({
    page,
  }) => {
    const failed: string[] = []
    page.on('requestfailed', (request) => failed.push(request.url()))
    await page.route(/\/(view|avatar|banner_web|tiles)\b/, (route) =>
      route.request().resourceType() === 'image' ? route.abort() : route.fallback(),
    )
    await openAs(page, 'Noor', address)
    await expect.poll(() => failed.length).toBeGreaterThan(0)
    await expect.poll(() => brokenPictures(page)).toEqual([])
  })
}
