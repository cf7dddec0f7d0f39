import { afterEach, expect, it, vi } from 'vitest'
import { birthdayChoice } from './birthday'

afterEach(() => vi.useRealTimers())

it.each([
  ['1990-05-02', '1990-05-02'],
  [undefined, '2008-03-10'],
  ['2020-01-01', '2008-03-10'],
])(
  'for the stored birthday %s, the date picker opens on %s and offers no later date than 18 years ago',
  (stored, day) => {
    vi.setSystemTime(new Date(2026, 2, 10, 12))
    expect(birthdayChoice(stored)).toEqual({ day, latest: '2008-03-10' })
  },
)
