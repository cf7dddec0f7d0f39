/*
 * Each row gives a page, the number of pages and the expected bar as text, with the active entry
 * in brackets.
 */
import { expect, it } from 'vitest'
import { pageWindow } from './page-window'

it.each([
  [0, undefined, ''],
  [0, 0, ''],
  [0, 1, ''],
  [0, 20, '[1] 2 3 4 5 6'],
  [7, 20, '3 4 5 6 7 [8] 9 10 11 12 13'],
  [19, 20, '15 16 17 18 19 [20]'],
  [20, 20, ''],
])(
  'on page %i (counted from 0) of %s, the page bar of a list has the entries "%s"',
  (page, total, expected) => {
    // Page 7 has the value 8, with five entries on either side.
    const entries = pageWindow(page, total).map(({ value, active }) =>
      active ? `[${value}]` : value,
    )
    expect(entries.join(' ')).toBe(expected)
  },
)
