// @vitest-environment jsdom
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { gate } from '../../../platform/requests'
import type { NotificationSubscription } from '../data/records/notification-subscription'
import { AppPushNotifications } from '../device/app-push-notifications'
import { resetServices } from '../kernel/service'
import { endSession } from '../session/session-lifetime'
import { SettingsSubscriptions } from './settings-subscriptions'

const platform = usePlatform()
beforeEach(() => {
  platform.records.subscriptions = []
  return platform.signIn()
})
afterEach(resetServices)

const ours = 'cavora-hub-instance-7'
const stored = (fields: Partial<NotificationSubscription>): NotificationSubscription => ({
  type: 'EMAIL',
  enabled: true,
  appId: ours,
  appVersion: '1.0.0',
  appBuildNumber: 1,
  client: 'c',
  profileId: 41,
  token: JSON.stringify(fields),
  ...fields,
})
const sent = () => platform.requestsTo('PUT /not/v2/settings')
const standing = () =>
  platform.records.subscriptions.map(({ type, appId, enabled }) => [type, appId, enabled])

it.each([
  [200, []],
  [200, null],
  [200, {}],
  [404, undefined],
] as const)(
  'adds the subscription of a new user only once if the service first responds with %i %j',
  async (status, body) => {
    platform.answer('GET /not/v2/settings', { status, body, times: 1 })
    const { list, options } = await SettingsSubscriptions().list()
    expect(list).toMatchObject([
      { type: 'EMAIL', enabled: true, emailFrequency: 'ONLINE', appId: ours, token: null },
    ])
    await SettingsSubscriptions().update()
    options.email.enabled = false
    await SettingsSubscriptions().update()
    expect(standing()).toEqual([['EMAIL', ours, false]])
  },
)

it('uses the last notification subscription of each type, and does not change those of other apps', async () => {
  platform.records.subscriptions = [
    stored({ enabled: false }),
    stored({ enabled: true }),
    stored({ appId: 'another', enabled: false }),
    stored({ type: 'ANDROID', uuid: 'old phone', enabled: false }),
  ]
  const { options } = await SettingsSubscriptions().list()
  expect([options.email.enabled, options.mobile.enabled]).toEqual([true, false])
  await SettingsSubscriptions().update()
  expect(standing()).toEqual([
    ['EMAIL', ours, true],
    ['EMAIL', ours, true],
    ['EMAIL', 'another', false],
    ['ANDROID', ours, false],
  ])
})

it('leaves push messages off on a phone without a signed-in user until the switch for phones is moved', async () => {
  platform.records.subscriptions = [
    stored({ type: 'ANDROID', uuid: 'old phone', enabled: false }),
    stored({ type: 'ANDROID', uuid: 'new phone' }),
  ]
  const { options } = await SettingsSubscriptions().list()
  const store = async (enabled: boolean) => {
    options.mobile.enabled = enabled
    await SettingsSubscriptions().update()
    return platform.records.subscriptions.slice(0, 2).map(({ enabled }) => enabled)
  }
  expect(await store(true)).toEqual([false, true])
  expect(await store(false)).toEqual([false, false])
  expect(await store(true)).toEqual([true, true])
})

it('does not save the notification subscriptions if they cannot be loaded, and loads them again later', async () => {
  platform.records.subscriptions = [stored({ enabled: false })]
  platform.answer('GET /not/v2/settings', { status: 500, times: 1 })
  await expect(SettingsSubscriptions().update()).rejects.toMatchObject({ status: 500 })
  expect(sent()).toEqual([])
  expect((await SettingsSubscriptions().list()).options.email.enabled).toBe(false)
})

it('adds this phone with push messages on, even if they are off on other phones', async () => {
  AppPushNotifications.replace({ getIds: async () => ({ userId: 'push-1' }) })
  platform.records.subscriptions = [
    stored({}),
    stored({ type: 'ANDROID', uuid: 'old phone', enabled: false }),
  ]
  await SettingsSubscriptions().list()
  await SettingsSubscriptions().update()
  const [, old, phone] = platform.records.subscriptions
  expect(old?.enabled).toBe(false)
  expect(phone).toMatchObject({ uuid: 'push-1', platform: 'Android', enabled: true })
  expect((await SettingsSubscriptions().list(true)).list).toHaveLength(3)
})

const phonesOf = () =>
  platform.records.subscriptions
    .filter(({ type }) => type === 'ANDROID')
    .map(({ enabled }) => enabled)

it.each([
  ['a browser leaves them unchanged', undefined, false, [false, true]],
  ['a changed switch for phones applies to both', undefined, true, [false, false]],
  ['one phone does not turn on that of the other', { userId: 'b' }, false, [false, true]],
])('when the subscriptions of two phones are saved, %s', async (_, ids, isMoved, enabled) => {
  AppPushNotifications.replace({ getIds: async () => ids })
  platform.records.subscriptions = [
    stored({ type: 'ANDROID', uuid: 'a', enabled: false }),
    stored({ type: 'ANDROID', uuid: 'b' }),
  ]
  const { options } = await SettingsSubscriptions().list()
  if (isMoved) options.mobile.enabled = false
  await SettingsSubscriptions().update()
  expect(phonesOf()).toEqual(enabled)
})

it('after a failed update, sets a switch back to its stored state, but keeps a later change', async () => {
  const setSubscription = vi.fn()
  AppPushNotifications.replace({ getIds: async () => ({ userId: 'a' }), setSubscription })
  platform.records.subscriptions = [stored({}), stored({ type: 'ANDROID', uuid: 'a' })]
  const { until, release } = gate()
  platform.answer('PUT /not/v2/settings', { status: 500, until, times: 1 })
  const { options } = await SettingsSubscriptions().list()

  options.mobile.enabled = false
  const refused = expect(SettingsSubscriptions().update()).rejects.toMatchObject({ status: 500 })
  await expect.poll(sent).toHaveLength(1)
  options.email.enabled = false
  const next = SettingsSubscriptions().update()
  release()
  await Promise.all([refused, next])

  expect(standing().map(([, , enabled]) => enabled)).toEqual([false, true])
  expect([options.email.enabled, options.mobile.enabled]).toEqual([false, true])
  expect(setSubscription.mock.calls).toEqual([[true]])
})

describe('an outdated list of subscriptions is loaded again before it is shown or saved', () => {
  beforeEach(async () => {
    onTestFinished(() => void vi.useRealTimers())
    platform.records.subscriptions = [stored({}), stored({ type: 'ANDROID', uuid: 'a' })]
    // Make the list of subscriptions outdated: load it while the clock is set back by an hour. Setting the
    // clock forward instead would end the session.
    vi.setSystemTime(Date.now() - 3600_000)
    await SettingsSubscriptions().list()
    vi.setSystemTime(Date.now() + 61_000)
  })
  const enabled = () => platform.records.subscriptions.map((entry) => entry.enabled)

  it('shows a choice made on another device in the settings', async () => {
    platform.records.subscriptions[0]!.enabled = false
    const { options } = await SettingsSubscriptions().recentList()
    expect(options.email.enabled).toBe(false)
  })

  it('does not undo a choice made on another device when an outdated list of subscriptions is saved', async () => {
    const { options } = await SettingsSubscriptions().list()
    platform.records.subscriptions[0]!.enabled = false
    options.mobile.enabled = false
    await SettingsSubscriptions().update()
    expect(enabled()).toEqual([false, false])
    expect([options.email.enabled, options.mobile.enabled]).toEqual([false, false])
  })

  it('does not save an outdated list of subscriptions after the user has signed out', async () => {
    const { until, release } = gate()
    platform.answer('GET /not/v2/settings', { status: 503, until })
    const unsent = SettingsSubscriptions().update()
    await expect.poll(() => platform.requestsTo('GET /not/v2/settings')).toHaveLength(2)
    endSession()
    release()
    await expect(unsent).rejects.toBeDefined()
    expect(sent()).toEqual([])
  })

  it('saves an outdated list of subscriptions if no newer one can be loaded', async () => {
    const { options } = await SettingsSubscriptions().list()
    platform.answer('GET /not/v2/settings', { status: 503 })
    options.mobile.enabled = false
    await SettingsSubscriptions().update()
    expect(enabled()).toEqual([true, false])
  })
})

it('when the notification settings are saved, sends the subscriptions of the app set with defineAppId, and leaves those of unknown types unchanged', async () => {
  const log = vi.spyOn(console, 'log').mockReturnValue()
  const strange = stored({ appId: 'another', type: 'FAX' as never, enabled: false })
  platform.records.subscriptions = [strange, stored({}), stored({ appId: 'another' })]
  const { defineAppId, defineListFilter, list, update, clearList } = SettingsSubscriptions()
  defineAppId('another')
  defineListFilter((_, received) => received.pop())
  platform.answer('PUT /not/v2/settings', { status: 200 })
  await update()
  expect(sent()[0]?.body).toMatchObject([strange, { type: 'EMAIL', appId: 'another', token: null }])
  expect(log).toHaveBeenCalledWith(expect.stringContaining('Unrecognizable'), strange)

  await list()
  clearList()
  expect((await list()).list).toEqual([])
})
