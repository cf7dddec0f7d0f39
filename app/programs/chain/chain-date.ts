export const CHAIN_DATE = {
  types: { date: 'DATE', dateTime: 'DATE_TIME', time: 'TIME' },
  inputType: { DATE: 'date', DATE_TIME: 'datetime-local', TIME: 'time' },
} as const

/** What the control starts with. A time of day stands on the first day of 1970. */
export function dateEntry(answer: unknown, type: keyof typeof CHAIN_DATE.inputType) {
  const text = typeof answer === 'string' ? answer : ''
  if (type === CHAIN_DATE.types.time) return loggedDate(`1970-01-01${text.slice(10)}`)
  return text.slice(0, type === CHAIN_DATE.types.date ? 10 : 19)
}

/**
 * What is logged for the text of a native field, which leaves out midnight and ":00" seconds. Never by
 * way of a `Date`: where summer time begins at midnight, a day would begin at one.
 */
export const loggedDate = (entry: string) =>
  entry.slice(0, 19) + 'T00:00:00'.slice(entry.length - 10)
