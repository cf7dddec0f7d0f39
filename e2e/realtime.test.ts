import { signIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('an approval arrives over the channel, and opens the hub', async ({ page, platform }) => {
  const { people, members, hubSettings } = platform.records
  const newcomer = people.find(({ id }) => id === 46)!
  hubSettings.find(({ type }) => type === 'INVITE_ONLY')!.value = 'true'
  await page.goto('/#/demo/be/en/feed')
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible()
  expect(platform.requestsTo('GET /social/ws/info')).toEqual([])

  await signIn(page, { username: newcomer.contactEmailPrincipal.value, password: 'ravelinde' })
  const notice = { event: 'SYSTEM_CAVORA_PARTICIPANT_APPROVED', data: {} }
  const member = members.find(({ personId }) => personId === newcomer.id)!
  await expect.poll(() => platform.requestsTo('SEND /app/context')).not.toEqual([])
  const chatTab = page.getByRole('button', { name: 'Chat', exact: true })
  await expect(chatTab).toBeHidden()
  member.rights = { ...member.rights, approved: true }
  await expect.poll(() => platform.push(notice, newcomer.id)).toBe(1)

  await expect(page.getByText('Your account have been approved!')).toBeVisible()
  await expect(chatTab).toBeVisible()
})
