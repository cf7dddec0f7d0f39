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
