export const CHAIN_DATE = {
  types: { date: 'DATE', dateTime: 'DATE_TIME', time: 'TIME' },
  inputType: { DATE: 'date', DATE_TIME: 'datetime-local', TIME: 'time' },
} as const

/**
 * Converts a stored answer to the value of a date or time input. A time of day is stored as a time on 1
 * January 1970.
 */
export function dateEntry(answer: unknown, type: keyof typeof CHAIN_DATE.inputType) {
  const text = typeof answer === 'string' ? answer : ''
  if (type === CHAIN_DATE.types.time) return loggedDate(`1970-01-01${text.slice(10)}`)
  return text.slice(0, type === CHAIN_DATE.types.date ? 10 : 19)
}

/**
 * Converts the value of a date or time input to the answer to store, by adding a missing time or missing
 * seconds. Doesn't use `Date`: where daylight saving time begins at midnight, it would store that day as
 * beginning at 1:00.
 */
export const loggedDate = (entry: string) =>
  entry.slice(0, 19) + 'T00:00:00'.slice(entry.length - 10)
