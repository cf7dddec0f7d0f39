import { open } from './controls.ts'
import { signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('a new member gets access to the hub as soon as a notification says that they are approved', async ({
  page,
  platform,
}) => {
  const { people, members, hubSettings } = platform.records
  const newcomer = people.find(({ id }) => id === 46)!
  hubSettings.find(({ type }) => type === 'INVITE_ONLY')!.value = 'true'
  await open(page, 'feed')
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

test('notifications and chat have one connection each, also after a reload of the hub or a refresh of the token, and none after a log-out', async ({
  page,
  platform,
}) => {
  platform.tokenSeconds = 60
  await page.clock.install()
  await startSignedIn(page)
  const { broker } = platform
  const signedIn = () => broker.connections().filter(({ person }) => person)
  await expect.poll(signedIn).toHaveLength(2)
  const first = broker.connections()

  const contexts = () => platform.requestsTo('SEND /app/context').length
  await expect.poll(contexts).toBe(2)
  await open(page, 'feed?doBootstrap=true')
  await expect.poll(contexts).toBe(4)
  expect(broker.connections().every((one) => first.includes(one))).toBe(true)

  const grants = () => platform.requestsTo('POST /authorization/v1/oauth/token').length
  await page.clock.fastForward(75_000)
  await expect.poll(grants).toBe(2)
  // The connections for notifications and for the chat need regular heartbeats. The skipped time had none, so
  // both connections have closed, and must open again after a pause.
  await expect(async () => {
    await page.clock.fastForward(5000)
    expect(signedIn()).toHaveLength(2)
  }).toPass()

  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: 'Log out' }).click()
  await expect.poll(() => broker.connections()).toEqual([])
})
