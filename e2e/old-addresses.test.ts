import { startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const hub = '/#/demo/be/en'

test('the old URLs of news and events, which contained a course, redirect to the news and events of the hub', async ({
  page,
}) => {
  await startSignedIn(page)
  const landing = page.url()

  for (const [old, address, heading] of [
    ['news/', 'news', 'News'],
    ['news/forty-homes', 'news/forty-homes', /forty/i],
    ['events/', 'events', 'Events'],
    ['events/family-evening?recording=2', 'events/family-evening', 'An evening with the families'],
  ] as const) {
    await page.goto(`${hub}/course/first-aid/${old}`)
    await expect(page).toHaveURL(`${hub}/${address}`)
    await expect(page.getByRole('heading', { name: heading }).first()).toBeVisible()

    // Back must not lead to the old URL, because the redirect has replaced it in the history.
    await page.goBack()
    await expect(page).toHaveURL(landing)
  }
})
