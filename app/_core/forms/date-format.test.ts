import { expect, it } from 'vitest'
import { createDateFormat } from './date-format'

it.each([
  ['DD.MM.YYYY', 'YYYYMMDD', '05.03.2019', '20190305'],
  ['DD de MM, HHhmm YYYY', 'YYYY-MM-DDTHH:mm', '05 de 03, 09h30 2019', '2019-03-05T09:30'],
])('shows a date as %s and stores it as %s', (dateFormat, dateModelFormat, shown, stored) => {
  const { show, store, test } = createDateFormat({ dateFormat, dateModelFormat })
  expect([show(stored), store(shown)]).toEqual([shown, stored])
  expect([show('soon'), store('31.02.2019'), test('31.02.2019')]).toEqual(['', null, false])
})
