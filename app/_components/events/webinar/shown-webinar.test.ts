import { expect, it } from 'vitest'
import { durationOf } from './shown-webinar'

it.each([
  ['PT2H', 120],
  ['PT2H30M', 2.5],
  ['P1D', 24],
  [5_400_000, 90],
  [0, 0],
  [undefined, undefined],
  ['an evening', 'an evening'],
])(
  'shows the duration of a webinar in minutes up to two hours, and in hours above: %j as %j',
  (duration, shown) => {
    expect(durationOf({ token: 't', duration })).toBe(shown)
  },
)
