import { beforeEach, expect, it, vi } from 'vitest'
import { listen } from '../kernel/events'
import { resetServices } from '../kernel/service'
import { Countdown, type CountdownEntity } from './countdown'

const tick = 1050
const expired = vi.fn()
const values = ({ countdown }: CountdownEntity) => countdown.map(({ value }) => value)

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 15, 10) })
  const stop = listen('countdown:expired', ({ label }) => expired(label))
  return () => {
    stop()
    expired.mockClear()
    resetServices()
    vi.useRealTimers()
  }
})

it('splits the remaining time into units from months to seconds', () => {
  const end = new Date(2027, 2, 17, 12, 30, 45, tick)
  const course = Countdown().init('first-aid', end)
  expect(values(course)).toEqual([0, 0, 0, 0, 0])
  vi.advanceTimersByTime(tick)
  expect(values(course)).toEqual([14, 2, 2, 30, 45])
  vi.advanceTimersByTime(tick)
  expect(values(course)).toEqual([14, 2, 2, 30, 43])
})

it('announces the end of a countdown exactly once, also if the hub is loaded again, and not before the first tick', () => {
  const end = '2026-01-14T10:00:00.000+0100'
  const course = Countdown().init('first-aid', end)
  expect(course.isExpired).toBe(false)
  vi.advanceTimersByTime(10 * tick)
  Countdown().init('first-aid', end)
  expect(course.isExpired).toBe(true)
  vi.advanceTimersByTime(10 * tick)
  expect(expired.mock.calls).toEqual([['first-aid']])
})

it('continues a countdown that has ended too early, once the clock of the phone is right and the hub is loaded again', () => {
  const end = new Date(2026, 0, 16)
  const course = Countdown().init('first-aid', end)
  vi.setSystemTime(new Date(2027, 0, 15))
  vi.advanceTimersByTime(tick)
  expect(course.isExpired).toBe(true)
  vi.setSystemTime(new Date(2026, 0, 15))
  Countdown().init('first-aid', end)
  expect(course.isExpired).toBe(false)
})

it('does not end a countdown at the original time if it was extended', () => {
  const shown = Countdown().init('first-aid', new Date(2026, 0, 15, 10, 1))
  vi.advanceTimersByTime(tick)
  Countdown().init('first-aid', new Date(2026, 0, 15, 12))
  vi.advanceTimersByTime(60 * 60_000)
  expect(expired).not.toHaveBeenCalled()
  // A view that already showed the countdown before it was extended shows the new remaining time, too.
  expect(values(shown).slice(0, 3)).toEqual([0, 0, 0])
  expect(shown.countdown[3]!.value).toBeGreaterThan(57)
})

it.each([undefined, null, 'soon'])('never ends a countdown without a valid date: %s', (end) => {
  const course = Countdown().init('first-aid', end)
  expect(course.hasExpiration).toBe(false)
  vi.advanceTimersByTime(10 * tick)
  expect(expired).not.toHaveBeenCalled()
})

it('finds a countdown by its label, and creates none without a label', () => {
  const course = Countdown().init('first-aid', new Date(2026, 5, 1))
  expect(Countdown().get('first-aid')).toBe(course)
  expect(Countdown().get('dementia')).toBe(false)
  expect(() => Countdown().init('', undefined)).toThrow('Countdown: label and / or expiration')
})
