// @vitest-environment jsdom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { listen } from '../kernel/events'
import { resetServices } from '../kernel/service'
import { Authentication } from './authentication'
import { decrypt, encrypt, fetchCipher } from './pass-phrase-cipher'
import type { SessionToken } from './session-token'

await fetchCipher()

const key = 'cavorademo-authentication'
const grant = { access_token: 'a1', refresh_token: 'r1', token_type: 'bearer', expires_in: 60 }

let heard: string[]
let stops: (() => void)[]

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  heard = []
  stops = (['logged:in', 'logged:out', 'refresh:required', 'refresh:update'] as const).map((name) =>
    listen(`authentication:${name}`, () => heard.push(name)),
  )
  restart()
})
afterEach(() => {
  stops.forEach((stop) => stop())
  vi.useRealTimers()
})

/** Simulates a restart of the app: only stored data remains. */
function restart() {
  vi.clearAllTimers()
  resetServices()
  Authentication().setOptions({ storagePrefix: 'cavorademo' })
  heard = []
}

const signIn = (answer: SessionToken = grant) => Authentication().processLogIn(answer)

async function isSettled(promise?: Promise<unknown>) {
  const settled = vi.fn()
  void promise?.then(settled)
  await Promise.resolve()
  return settled.mock.calls.length > 0
}

describe('Authentication keeps the session in the storage of the device', () => {
  it('decrypts a session that an earlier version of the app has stored, but only with the right pass phrase', () => {
    const stored = 'U2FsdGVkX18BovpCuwif9bGUw/G43DUIwFpM7SQuXyyjpERVdaCpYkB3zgetmRdi'
    expect(decrypt(stored, 'pass phrase')).toBe('{"access_token":"é"}')
    expect(decrypt(encrypt('é', 'p'), 'p')).toBe('é')
    expect(() => decrypt(stored, 'another')).toThrow()

    signIn()
    expect(localStorage.getItem(key)).toMatch(/^U2FsdGVkX1/)
  })

  it('restores the stored session after a restart, but only in the hub to which it belongs', () => {
    signIn()
    restart()
    Authentication().init()
    expect(Authentication().getHeader()).toBe('bearer a1')
    expect(heard).toEqual(['logged:in'])

    restart()
    Authentication().setOptions({ storagePrefix: 'cavoraother' }).init()
    expect(Authentication().getHeader()).toBeUndefined()
    expect(localStorage.getItem(key)).not.toBeNull()
  })

  it.each([null, 'damaged', encrypt('{}', 'another'), 'U2FsdGVkX1'])(
    "ignores a stored session that can't be read: %s",
    (stored) => {
      if (stored) localStorage.setItem(key, stored)
      Authentication().setOptions({ isLoginRequired: true }).init()
      expect(Authentication().getToken()).toBe('')
      expect(heard).toEqual(['logged:out'])
    },
  )

  it('signs the user out when the stored session is deleted', () => {
    signIn()
    localStorage.removeItem(key)
    vi.advanceTimersByTime(15_000)
    expect(Authentication().getToken()).toBe('')
    vi.advanceTimersByTime(60_000)
    expect(heard).toEqual(['logged:in', 'logged:out'])
  })
})

describe('Authentication refreshes an expired token or ends the session', () => {
  it('refreshes an expired token before it continues a stored session', async () => {
    signIn()
    restart()
    vi.setSystemTime(Date.now() + 61_000)
    Authentication().init()
    expect(heard).toEqual(['refresh:required'])

    const waiting = Authentication().isRefreshing()
    Authentication().init()
    expect(await isSettled(waiting)).toBe(false)
    Authentication().refreshToken({ access_token: 'a2', refresh_token: null, expires_in: 60 })
    expect(await isSettled(waiting)).toBe(true)
    expect(Authentication().isRefreshing()).toBeUndefined()
    expect(heard).toEqual(['refresh:required', 'refresh:update'])

    // The response had no refresh token, so the earlier one is kept.
    restart()
    Authentication().init()
    expect(Authentication().getTokenRecord()).toMatchObject({
      access_token: 'a2',
      refresh_token: 'r1',
    })
  })

  it('refreshes an expired token only once, even if several requests fail because of it', () => {
    signIn()
    vi.advanceTimersByTime(75_000)
    Authentication().logOut(true, true)
    Authentication().logOut(true, true)
    expect(heard).toEqual(['logged:in', 'refresh:required'])
  })

  it('does not refresh the token again immediately if a service rejects the new one, too', () => {
    signIn()
    Authentication().logOut(true, true)
    Authentication().refreshToken({ ...grant, access_token: 'a2' })
    Authentication().logOut(true, true)
    expect(heard).toEqual(['logged:in', 'refresh:required', 'refresh:update'])
    vi.advanceTimersByTime(30_000)
    Authentication().logOut(true, true)
    expect(heard.at(-1)).toBe('refresh:required')
  })

  it("can refresh the token again after the device's clock was set back", () => {
    signIn()
    Authentication().refreshToken({ ...grant, access_token: 'a2' })
    vi.setSystemTime(Date.now() - 2 * 3600_000)
    Authentication().logOut(true, true)
    expect(heard.at(-1)).toBe('refresh:required')
  })

  it('postpones the refresh of an expired token while offline, and lets no request wait for it', async () => {
    signIn()
    vi.advanceTimersByTime(75_000)
    const waiting = Authentication().isRefreshing()
    Authentication().postponeRefresh()
    expect(await isSettled(waiting)).toBe(true)
    expect(Authentication().getToken()).toBe('a1')
    vi.advanceTimersByTime(15_000)
    expect(heard).toEqual(['logged:in', 'refresh:required', 'refresh:required'])
  })

  it('announces an expired token once and signs the user out if the app is set not to refresh tokens', () => {
    stops.push(listen('authentication:expired', () => heard.push('expired')))
    Authentication().setOptions({ hasKeepAlive: false })
    signIn()
    vi.advanceTimersByTime(120_000)
    expect(heard).toEqual(['logged:in', 'expired', 'logged:out'])
  })

  it('signs the user out when the token has expired and there is no refresh token', () => {
    signIn({ ...grant, refresh_token: undefined })
    vi.advanceTimersByTime(75_000)
    expect(heard).toEqual(['logged:in', 'logged:out'])
  })
})

it.each([
  ['a log-out', () => Authentication().logOut(), ''],
  ['another sign-in', () => signIn({ ...grant, access_token: 'b1' }), 'b1'],
])('requests stop waiting for a refresh after %s', async (_, overtake, token) => {
  signIn()
  Authentication().logOut(true, true)
  const waiting = Authentication().isRefreshing()
  overtake()
  expect(await isSettled(waiting)).toBe(true)
  expect(Authentication().getToken()).toBe(token)
})

it('when a session ends, requires a new sign-in only from a user who was signed in', () => {
  const required: boolean[] = []
  Authentication().on('logged:out', ({ isLoginRequired }) => required.push(isLoginRequired))
  Authentication().logOut(true)
  signIn()
  Authentication().logOut(true)
  expect(required).toEqual([false, true])
})

it('keeps the screen or URL to open after a sign-in until another one is set', () => {
  const { getReturnState, setReturnState } = Authentication()
  expect(getReturnState('inState')).toBeNull()
  setReturnState('inState', ['app.news', { page: 2 }, { reload: true }])
  setReturnState('inState', undefined)
  expect(getReturnState('inState')).toEqual(['app.news', { page: 2 }, { reload: true }])
  setReturnState('inState', '/demo/be/en?doBootstrap=true')
  expect(getReturnState('inState')).toBe('/demo/be/en?doBootstrap=true')
  setReturnState('inState', '["app.ne')
  expect(getReturnState('inState')).toBe('["app.ne')
})
