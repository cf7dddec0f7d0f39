import { usePhone } from './phone.ts'
import { signIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('a phone is registered for push messages, and shows one as text', async ({
  page,
  platform,
}) => {
  const phone = await usePhone(page)
  await page.goto('/#/demo/be/en/feed')
  await signIn(page)
  await expect.poll(() => platform.records.subscriptions).toHaveLength(2)
  expect(platform.records.subscriptions[1]).toMatchObject({ uuid: 'push-1', platform: 'Android' })

  await phone.push({ title: 'Tomas <3', body: 'See you at {{ ten }}' })
  await expect(page.getByRole('alert').last()).toHaveText(/Tomas <3\s*See you at \{\{ ten \}\}/)
})

test('a phone keeps a copy of a file, and opens it with an app of its own', async ({
  page,
  platform,
}) => {
  const [about] = platform.records.pages
  about!.content.content = '<cavora-library hubs-slug="demo"></cavora-library>'
  const phone = await usePhone(page)
  await page.goto('/#/demo/be/en/feed')
  await signIn(page)
  await expect(page).toHaveURL(/\/feed$/)
  await page.goto('/#/demo/be/en/pages/about')
  await page.getByText('Protocols').click()
  await page.getByText('When somebody chokes').click()
  await page.getByText('Download', { exact: true }).click()
  await page.getByText('Open', { exact: true }).click()
  const filePath = expect.stringMatching(/\/library\/when-somebody-chokes-\d+\.pdf$/)
  await expect.poll(() => phone.opened).toEqual([{ filePath, contentType: 'application/pdf' }])
})
