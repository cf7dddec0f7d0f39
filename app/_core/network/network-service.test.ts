import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { listen } from '../kernel/events'
import { scope } from '../kernel/scope'
import { endSession } from '../session/session-lifetime'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { NetworkService } from './network-service'

const platform = usePlatform()
const success = vi.fn()
const networks = 'GET /qln/v2/hubs/demo/socialnetworks'
const permission = (id: number) => `${networks}/${id}/participants/me`
const load = (isBootstrap = true) => NetworkService().checkPermissions('demo', isBootstrap)

beforeEach(async () => {
  await platform.signIn()
  FeedbackNotifications.replace({ success: success.mockClear() })
})
afterEach(() => {
  vi.useRealTimers()
  endSession()
})

it('lists the open networks, and makes the first one active even without access to it', async () => {
  delete platform.records.members[0]!.networks[31]
  await load()
  const service = NetworkService()
  expect(service.getNetworksInstancesId()).toEqual([501, 502, 503])
  expect(service.getReadableNetworksId()).toEqual([502, 503])
  expect(service.getWritableNetworks().map(({ id }) => id)).toEqual([33])
  expect(service.getActive()?.id).toBe(31)
  expect(service.getNetworkById('502')?.myPermission).not.toHaveProperty('participant')
  expect(success).not.toHaveBeenCalled()

  service.setActive({ id: 33 })
  service.setActive({ id: 34 })
  expect(service.getActiveCustomFeeds().map(({ label }) => label)).toEqual(['Responders'])
})

it('announces each network after an invitation, and keeps the list if it cannot be loaded', async () => {
  const released = vi.fn()
  listen('social:instance:released', released)
  await load(false)
  expect([released.mock.calls.length, success.mock.calls.length]).toEqual([3, 3])

  platform.answer(networks, { status: 500 })
  expect(await load()).toEqual([])
  expect(NetworkService().getNetworks()).toHaveLength(3)
})

describe('data of networks that could not be loaded is requested again', () => {
  const readable = () => NetworkService().getReadableNetworksId()
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout'] }))

  /** Waits until the app has tried again to load the data of networks that could not be loaded. */
  function passPause() {
    vi.advanceTimersByTime(2000)
    vi.useRealTimers()
    return NetworkService().whenKnown()
  }

  it.each([
    ['the list of networks', networks, []],
    ["the user's permission in a network", permission(32), [501, 503]],
  ])(
    'does not delay the start if data of the networks cannot be loaded, and loads it later: %s',
    async (_, request, atFirst) => {
      platform.answer(request, { status: 503, times: 1 })
      await load()
      expect(readable()).toEqual(atFirst)
      await passPause()
      expect(readable()).toEqual([501, 502, 503])
      expect(platform.requestsTo(permission(31))).toHaveLength(1)
    },
  )

  it('loadMissing requests missing data of networks at once, and rejects if the service still fails', async () => {
    platform.answer(permission(32), { status: 503, times: 2 })
    await load()
    await expect(NetworkService().loadMissing()).rejects.toMatchObject({ status: 503 })
    await NetworkService().loadMissing()
    expect(readable()).toEqual([501, 502, 503])
    expect(platform.requestsTo(permission(31))).toHaveLength(1)
  })

  it('loadMissing does not reject if the service refuses the list of networks', async () => {
    platform.answer(networks, { status: 403 })
    await load()
    await NetworkService().loadMissing()
    expect(platform.requestsTo(networks)).toHaveLength(2)
  })

  it('keeps the known permission for a network if it cannot be loaded again, but not if the service refuses it', async () => {
    await load()
    NetworkService().setActive({ id: 33 })
    platform.answer(permission(32), { status: 404 })
    platform.answer(permission(33), { status: 503 })
    await load()
    expect(readable()).toEqual([501, 503])
    expect(
      NetworkService()
        .getActiveCustomFeeds()
        .map(({ label }) => label),
    ).toEqual(['Responders'])
  })

  it('does not retry a failed request for networks after a complete reload, or after the end of the session', async () => {
    platform.answer(networks, { status: 503, times: 1 })
    await load()
    await load()
    platform.answer(networks, { status: 503, times: 1 })
    await load()
    const known = NetworkService().whenKnown()
    endSession()
    await known
    await passPause()
    await load()
    expect(platform.requestsTo(networks)).toHaveLength(4)
  })
})

it('keeps the active network as long as it is listed', async () => {
  await load()
  NetworkService().setActive({ id: 33 })
  await load(false)
  expect(NetworkService().getActive()?.id).toBe(33)
  platform.records.networks.find(({ id }) => id === 33)!.status = 'CLOSED'
  await load()
  expect(NetworkService().getActive()?.id).toBe(31)
})

it('empties the list of networks at the end of the session, even if a request was running', async () => {
  await load()
  const late = load()
  endSession()
  await late
  expect([scope.hasNetworks, NetworkService().getNetworks()]).toEqual([false, []])
})

it('loads the number of unread entries 15 seconds after the user has opened them, and announces it unless it has grown', async () => {
  await load()
  const updated = vi.fn()
  listen('social:threads:total:updated', updated)
  async function count(unreadThread: number) {
    platform.answer('GET /social/v1/instances/501/participants/me', {
      status: 200,
      body: { unreadThread },
    })
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    const asked = NetworkService().setThreadsAsRead()
    vi.advanceTimersByTime(15_000)
    vi.useRealTimers()
    await asked
    return [NetworkService().getTotalUnreadThreads(), updated.mock.calls.length]
  }
  expect(await count(100)).toEqual(['99+', 1])
  expect(await count(3)).toEqual([3, 2])
  expect(await count(99)).toEqual([99, 2])
})
