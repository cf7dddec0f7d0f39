export const CHAIN_DATE = {
  types: { date: 'DATE', dateTime: 'DATE_TIME', time: 'TIME' },
  inputType: { DATE: 'date', DATE_TIME: 'datetime-local', TIME: 'time' },
} as const

/**
 * What is logged for the text of a native field, which leaves out midnight and ":00" seconds. Never by
 * way of a `Date`: where summer time begins at midnight, a day would begin at one.
 */
export const loggedDate = (entry: string) =>
  entry.slice(0, 19) + 'T00:00:00'.slice(entry.length - 10)
