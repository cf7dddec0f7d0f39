// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { NetworkService } from '@/_core/network/network-service'
import { ProgramsService } from '@/_core/programs/programs-service'
import { runMissedChanges } from '@/_core/realtime/missed-changes.run'
import { Data } from '@/_core/tenant/data'
import { runRefresh } from './refresh.run'

/**
 * The stubs log their calls here, and reading empties the log, so each check sees only what is
 * new.
 */
const requests: string[] = []
let start = Date.now()

/** Simulates a phone that sleeps: the time advances, but no timer runs. */
function sleep(minutes: number) {
  setHidden(true)
  // The clock must jump between the two visibility events, so that the page is hidden for exactly
  // this time.
  vi.setSystemTime(Date.now() + minutes * 60_000)
  setHidden(false)
}
function setHidden(isHidden: boolean) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden)
  document.dispatchEvent(new Event('visibilitychange'))
}
/** Returns the requests that follow a reconnect within a time (ms). */
async function reconnect(time = 0) {
  announce('io:reconnected')
  // Even with 0 ms, this lets pending promises settle, so the chain of awaits in the refresh can
  // finish before the log is read.
  await vi.advanceTimersByTimeAsync(time)
  return requests.splice(0)
}

// Runs once for all tests, because every call of `runRefresh` adds another listener with its own
// time of the last refresh.
beforeAll(() => {
  runMissedChanges()
  runRefresh()
})
beforeEach(() => {
  // Begin each test an hour later, because the app remembers when it has refreshed the hub.
  vi.useFakeTimers({ now: (start += 3_600_000) })
  // Must return a promise, since the refresh attaches a `catch` to it.
  Data.replace({ refreshTenant: async () => requests.push('hub') as never })
  NetworkService.replace({ checkPermissions: async () => requests.push('networks') as never })
  ProgramsService.replace({ fetchTotalOfPendingChains: async () => false })
  // An approved member skips the search for an approval, which would otherwise read the hub.
  Object.assign(scope, { hub: { slug: 'demo' }, isLogged: true, isApproved: true })
})
afterEach(() => void vi.useRealTimers())

// The second wake-up comes 2 minutes after the first refresh, so only the networks are checked.
// The third comes 2 + 9 = 11 minutes after it, which exceeds the limit of 10.
it('refreshes the hub at most every ten minutes, and only the networks in between', async () => {
  const seen = []
  for (const minutes of [2, 2, 9]) {
    sleep(minutes)
    seen.push(...(await reconnect()))
  }
  expect(seen).toEqual(['hub', 'networks', 'hub'])
})

it('refreshes the hub after the next sleep if that has failed, for example while offline', async () => {
  // Without a hub, a refresh that is held back sends nothing, so the second "hub" shows that the
  // failure has reset the time.
  scope.hub = undefined
  Data.replace({ refreshTenant: () => Promise.reject(new Error(String(requests.push('hub')))) })
  const seen = []
  for (const minutes of [2, 2]) {
    sleep(minutes)
    seen.push(...(await reconnect()))
  }
  expect(seen).toEqual(['hub', 'hub'])
})

it('delays the requests after an outage of the broker, because all apps reconnect then', async () => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.5)
  sleep(2)
  await vi.advanceTimersByTimeAsync(240_000)
  // With the random number fixed at 0.5, the request is due 150 s after the reconnect: not within
  // 149 s, but in the next second.
  expect(await reconnect(149_000)).toEqual([])
  await vi.advanceTimersByTimeAsync(1000)
  expect(requests.splice(0)).toEqual(['hub'])
})

it('sends the requests at once if the phone itself was offline', async () => {
  const isOnline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  // The event alone doesn't change `navigator.onLine`, so both are simulated.
  window.dispatchEvent(new Event('offline'))
  await vi.advanceTimersByTimeAsync(600_000)
  isOnline.mockReturnValue(true)
  window.dispatchEvent(new Event('online'))
  await vi.advanceTimersByTimeAsync(5000)
  expect(await reconnect()).toEqual(['hub'])
})

it('sends no requests in the background, but when the user returns', async () => {
  setHidden(true)
  expect([await reconnect(600_000), await reconnect(600_000)]).toEqual([[], []])
  // Two reconnects while hidden lead to a single refresh on return.
  setHidden(false)
  await vi.advanceTimersByTimeAsync(0)
  expect(requests.splice(0)).toEqual(['hub'])
})

it('refreshes the hub for visitors, who never receive notices, when the phone wakes up', async () => {
  scope.isLogged = false
  const seen = []
  for (const minutes of [0.5, 2]) {
    sleep(minutes)
    // No reconnect is announced here: becoming visible must be enough after 2 minutes, but not
    // after 30 seconds.
    await vi.advanceTimersByTimeAsync(0)
    seen.push(requests.splice(0))
  }
  expect(seen).toEqual([[], ['hub']])
})
