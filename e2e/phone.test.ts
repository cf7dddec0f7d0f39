import { usePhone } from './phone.ts'
import { startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('a phone shows push messages as text, and opens copies of files with its own apps', async ({
  page,
  platform,
}) => {
  const [about] = platform.records.pages
  about!.content.content = '<cavora-library hubs-slug="demo"></cavora-library>'
  const phone = await usePhone(page)
  await startSignedIn(page)
  await expect.poll(() => platform.records.subscriptions).toHaveLength(2)
  expect(platform.records.subscriptions[1]).toMatchObject({ uuid: 'push-1', platform: 'Android' })
  await phone.push({ title: 'Tomas <3', body: 'See you at {{ ten }}' })
  await expect(page.getByRole('alert').last()).toHaveText(/Tomas <3\s*See you at \{\{ ten \}\}/)

  await page.goto('/#/demo/be/en/pages/about')
  await page.getByText('Protocols').click()
  await page.getByText('When somebody chokes').click()
  await page.getByText('Download', { exact: true }).click()
  await page.getByText('Open', { exact: true }).click()
  const filePath = expect.stringMatching(/\/library\/when-somebody-chokes-\d+\.pdf$/)
  await expect.poll(() => phone.opened).toEqual([{ filePath, contentType: 'application/pdf' }])
})
