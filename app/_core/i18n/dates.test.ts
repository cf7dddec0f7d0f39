import { afterEach, expect, it } from 'vitest'
import { formatDate, locale } from './dates'

const afternoon = new Date(2024, 2, 5, 15, 5, 9)

afterEach(() => void (locale.value = 'en'))

it.each([
  ['en', '3/5/24 3:05 PM', 'Mar 5, 2024 3:05:09 PM', 'Tuesday'],
  ['nl', '05-03-2024 15:05', '5 mrt 2024 15:05:09', 'dinsdag'],
  ['xx', '3/5/24 3:05 PM', 'Mar 5, 2024 3:05:09 PM', 'Tuesday'],
])('formats dates for the language tag %s', (tag, short, medium, weekday) => {
  locale.value = tag
  expect(formatDate(afternoon, 'shortDate', 'shortTime')).toBe(short)
  expect(formatDate(afternoon, 'mediumDate', 'mediumTime')).toBe(medium)
  expect(formatDate(afternoon, 'weekday')).toBe(weekday)
})
