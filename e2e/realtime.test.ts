/*
 * Drives the hub in a browser against the simulated platform, and checks what its live connections
 * do: a pushed approval, the number of connections, and the way the app recovers once a phone
 * wakes up. The tests change the platform's records directly, then either push a notification or
 * let the phone sleep, and read the outcome from the page or from the platform's request log.
 * Those that jump in time install the fake clock before the app starts, so that its timers follow
 * that clock. The tests about waking up share `sleep`, which can only cut connections that exist
 * already, so each of them first waits for a sign of a working connection.
 */
import type { Page } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { gate } from '../platform/requests.ts'
import { button, link, open } from './controls.ts'
import { menuButton } from './landing.ts'
import { as, signIn, startSignedIn } from './sign-in.ts'
import { expect, test } from './test.ts'

test('a new member gets access to the hub as soon as a notification says that they are approved', async ({
  page,
  platform,
}) => {
  const { people, members, hubSettings } = platform.records
  const newcomer = people.find(({ id }) => id === 46)!
  // Settings hold text, hence 'true' and not a boolean. It has to be set before the page opens, so
  // that the first load already meets a hub for invited members.
  hubSettings.find(({ type }) => type === 'INVITE_ONLY')!.value = 'true'
  await open(page, 'feed')
  await expect(page.getByRole('button', { name: 'Log In' })).toBeVisible()
  expect(platform.requestsTo('GET /social/ws/info')).toEqual([])

  await signIn(page, { username: newcomer.contactEmailPrincipal.value, password: 'ravelinde' })
  const notice = { event: 'SYSTEM_CAVORA_PARTICIPANT_APPROVED', data: {} }
  const member = members.find(({ personId }) => personId === newcomer.id)!
  // Without this wait, the check below that the chat tab is hidden would also pass on a page that
  // is still loading, because a missing element counts as hidden.
  await expect.poll(() => platform.requestsTo('SEND /app/context')).not.toEqual([])
  const chatTab = page.getByRole('button', { name: 'Chat', exact: true })
  await expect(chatTab).toBeHidden()
  // The notice carries empty data, so the new rights have to be in the records before it goes out.
  // After a push that came first, the app could still load the old ones.
  member.rights = { ...member.rights, approved: true }
  // The poll pushes again on each try and stops at the first push that returns 1.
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
  // A function, so that each poll reads the broker's present list and not an old copy.
  const signedIn = () => broker.connections().filter(({ person }) => person)
  await expect.poll(signedIn).toHaveLength(2)
  // Kept to compare by identity later: a connection that was closed and opened again would be a
  // different object.
  const first = broker.connections()

  const contexts = () => platform.requestsTo('SEND /app/context').length
  await expect.poll(contexts).toBe(2)
  await open(page, 'feed?doBootstrap=true')
  // The log adds up over the whole test: two messages from the start and two from the reload make
  // four.
  await expect.poll(contexts).toBe(4)
  expect(broker.connections().every((one) => first.includes(one))).toBe(true)

  const grants = () => platform.requestsTo('POST /authorization/v1/oauth/token').length
  // 75 seconds is past the 60 that a token lasts in this test, so the app has to ask for a new
  // one.
  await page.clock.fastForward(75_000)
  await expect.poll(grants).toBe(2)
  // The connections for notifications and for the chat need regular heartbeats. The skipped time had none, so
  // both connections have closed, and must open again after a pause.
  await expect(async () => {
    // Each try moves the clock by 5 seconds and then checks at once. If the app paused for 12
    // seconds, the third try, at 15, would be the first to get past it.
    await page.clock.fastForward(5000)
    expect(signedIn()).toHaveLength(2)
  }).toPass()

  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: 'Log out' }).click()
  // This reads the unfiltered list, so a connection without a person would fail the test too.
  await expect.poll(() => broker.connections()).toEqual([])
})

/** Simulates a phone that has slept, and has not noticed that its connections to the broker were lost. */
async function sleep(page: Page, { broker }: Platform, minutes = 2) {
  const setHidden = (isHidden: boolean) =>
    page.evaluate((value) => {
      // An own property hides the browser's read-only one. It must be configurable, because the
      // second call defines it again with another value, which would throw otherwise.
      Object.defineProperty(document, 'hidden', { value, configurable: true })
      // Defining the property fires no event, so the page has to be told separately.
      document.dispatchEvent(new Event('visibilitychange'))
    }, isHidden)

  await setHidden(true)
  // Closing the sockets would tell the app about the loss. With `send` replaced, they stay open
  // but deliver nothing more. Connections that the app opens later are not affected.
  for (const { socket } of broker.connections()) socket.send = () => undefined
  // The jump fires each due timer at most once, much as a device does that was suspended. It has
  // to happen while the page counts as hidden.
  await page.clock.fastForward(minutes * 60_000)
  await setHidden(false)
}

test('when the phone wakes up, a member sees that they were approved, and got a network, a course and a programme', async ({
  page,
  platform,
}) => {
  const { records } = platform
  const { members, hubSettings, executions } = records
  hubSettings.find(({ type }) => type === 'INVITE_ONLY')!.value = 'true'
  // `executions` still refers to the original list, which is put back before the phone sleeps.
  records.executions = []
  const member = members.find(({ personId }) => personId === 46)!
  await page.clock.install()
  await startSignedIn(page, as('joseph'))
  await expect.poll(() => platform.requestsTo('SEND /app/context')).toHaveLength(2)

  member.rights = { ...member.rights, approved: true }
  records.executions = executions
  // No notification is pushed, so the app can learn of the changes only by asking again when it
  // wakes up.
  await sleep(page, platform)
  await expect(page.getByText('There is a new program available')).toBeVisible()
  await expect(page.getByText('Your account have been approved!')).toBeVisible()
  await expect(button(page, 'Chat')).toBeVisible()

  member.networks = { 31: { readOnly: false, moderator: false } }
  member.courses = { 'first-aid': { scholar: true, evaluator: false, administrator: false } }
  await sleep(page, platform)
  await expect(page.getByText('Next step')).toBeVisible()
  await menuButton(page).click()
  await expect(link(page, 'The corridor')).toBeVisible()
})

test('the hub loads again after the phone has slept, and nothing that the user has typed is lost or moves', async ({
  page,
  platform,
}) => {
  await page.clock.install()
  await startSignedIn(page)
  const { records } = platform
  const [course, network] = [records.courses[0]!, records.networks[0]!]
  const lastContext = () => platform.requestsTo('SEND /app/context').at(-1)?.body

  for (const [at, address] of [
    'settings/profile/main',
    'course/first-aid/classroom/1206',
    'network/501/entries/e-5',
  ].entries()) {
    await open(page, address)
    const input = page.getByRole('textbox').first()
    await input.fill('Typed before the phone slept')
    // The handle stays tied to this one DOM node. If the hub replaced the input, the node would
    // have no bounding box and the comparison below would fail, whereas a locator would quietly
    // find the new input.
    const element = (await input.elementHandle())!
    const place = await element.boundingBox()
    await expect.poll(() => platform.push({ event: 'ANY', data: {} })).toBe(1)

    // The rounds use 900, 901 and 902. Records from earlier rounds stay, so with a repeated id the
    // wait for the last context could pass before the hub has loaded again.
    const id = 900 + at
    // Placed at the front, the new entries shift all others by one, which would show up in a page
    // that finds its course or network by position.
    records.courses.unshift({ ...course, id, slug: `new-${id}` })
    records.networks.unshift({ ...network, id, instanceId: id })
    await sleep(page, platform, 11)
    // The app tells the broker about the new network once the hub has loaded.
    await expect.poll(lastContext).toMatchObject({ contextId: expect.arrayContaining([id]) })
    expect(await element.boundingBox()).toEqual(place)
    await expect(input).toBeFocused()
    await expect(input).toHaveValue('Typed before the phone slept')
  }
})

test('"Next" and "Save" work at once when the phone wakes up, and a double tap sends once', async ({
  page,
  platform,
}) => {
  await page.clock.install()
  await startSignedIn(page)
  // Each row holds the address, the button, the request that the button sends, the minutes asleep,
  // and the requests to hold back after waking up.
  for (const [address, name, sent, minutes, reloads] of [
    [
      'settings/profile/biography',
      'Save',
      'PUT /profile/v3/:id',
      2,
      ['GET /profile/v3', 'GET /chain/v2/executions-pending-count'],
    ],
    // After an hour, the token has expired, too.
    [
      'programs/41-balance/run',
      'Next',
      'POST /chain/v2/executions/:token/logs',
      70,
      ['POST /authorization/v1/oauth/token'],
    ],
  ] as const) {
    await open(page, address)
    await expect(button(page, name)).toBeEnabled()
    await expect.poll(() => platform.push({ event: 'ANY', data: {} })).toBe(1)

    const { until, release } = gate()
    // The answers have to be held before the phone sleeps, because waking up is what sets off
    // these requests.
    for (const request of reloads) platform.answer(request, { until })
    // Emptied so that the checks below count only what is sent from the sleep onwards, and nothing
    // from opening the page or from the row before.
    platform.requests = []
    await sleep(page, platform, minutes)
    for (const request of reloads) {
      await expect.poll(() => platform.requestsTo(request)).not.toEqual([])
    }
    // `isEnabled` looks once, while `toBeEnabled` would wait. A button that is disabled during the
    // reload therefore fails here, as the answers are still held back.
    expect(await button(page, name).isEnabled()).toBe(true)
    await button(page, name).dblclick()
    // Released only after the double tap, so that both taps fall into the time when the reload is
    // unfinished.
    release()
    await expect.poll(() => platform.requestsTo(sent)).not.toEqual([])
    await expect(button(page, name)).toBeEnabled()
    // Counted once the button is enabled again, so that a second request from the double tap has
    // had time to show up.
    expect(platform.requestsTo(sent)).toHaveLength(1)
  }
})
