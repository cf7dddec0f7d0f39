import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { pause } from '../kernel/pause'
import { resetServices } from '../kernel/service'
import { AppLoading } from './app-loading'
import { UI } from './ui'

let isShown: boolean

beforeEach(() => {
  vi.useFakeTimers()
  isShown = false
  AppLoading.replace({ show: () => (isShown = true), hide: () => (isShown = false) })
})
afterEach(() => {
  vi.useRealTimers()
  resetServices()
})

it('hides the loading overlay one second after the first of two operations has ended', async () => {
  void UI().loadingPromise(pause, 200)
  await vi.advanceTimersByTimeAsync(100)
  void UI().loadingPromise(pause, 4900)
  await vi.advanceTimersByTimeAsync(1099)
  expect(isShown).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect(isShown).toBe(false)
})

it('hides the loading overlay even if an operation throws before it returns a promise', async () => {
  const fail = UI().loading((reason: string): Promise<void> => {
    throw new Error(reason)
  })
  await expect(fail('broken')).rejects.toThrow('broken')
  expect(isShown).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(isShown).toBe(false)
})
