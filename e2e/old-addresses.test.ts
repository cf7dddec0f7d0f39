import { startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

const hub = '/#/demo/be/en'

test('the addresses that news and events had below a course lead to those of the hub', async ({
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

    // The old address has left the history.
    await page.goBack()
    await expect(page).toHaveURL(landing)
  }
})
