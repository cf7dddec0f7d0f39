// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { resetServices } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { fetchCipher } from '../session/pass-phrase-cipher'
import { Layers } from '../ui/layers'
import { runIdle } from './idle.run'

await fetchCipher()

/**
 * The token lasts 86,400 seconds, longer than the 14,449 that the test lets pass.
 */
const grant = { access_token: 'a1', refresh_token: 'r1', expires_in: 86_400 }
const isWarned = () => Layers().layers.length > 0

// Fake the clock before `runIdle` starts its interval and reads the time.
beforeEach(() => {
  vi.useFakeTimers()
  resetServices()
})
afterEach(() => void vi.useRealTimers())

it('warns an inactive user before their session ends, and closes the warning when they touch the screen', () => {
  // Subscribe before the login, because an event is not repeated for later listeners.
  runIdle({ isEnabled: true, idle: 7200, timeout: 30 })
  Authentication().processLogIn(grant)
  vi.advanceTimersByTime(7_199_000)
  expect(isWarned()).toBe(false)
  vi.advanceTimersByTime(20_000)
  expect(isWarned()).toBe(true)

  document.dispatchEvent(new Event('pointerdown'))
  expect(isWarned()).toBe(false)
  // The touch restarted the count, so 7,229 seconds leave 1 of 7,230. The next tick reaches 0 and
  // logs out.
  vi.advanceTimersByTime(7_229_000)
  expect([isWarned(), Authentication().getToken()]).toEqual([true, 'a1'])
  vi.advanceTimersByTime(1000)
  expect([isWarned(), Authentication().getToken()]).toEqual([false, ''])
})
