import { shallowRef } from 'vue'

/**
 * The tag of the language in which dates and numbers are formatted. It changes together with the language of
 * the texts.
 */
export const locale = shallowRef('en')

/** The current day and time zone. Dates on the screen are formatted again when it changes. */
export const today = shallowRef('')

const forms = {
  /** A short date, such as 3/5/24. */
  shortDate: { dateStyle: 'short' },
  /** A date in digits, such as 03/05/2024. */
  numericDate: { day: '2-digit', month: '2-digit', year: 'numeric' },
  /** A time without seconds, such as 3:05 PM. */
  shortTime: { timeStyle: 'short' },
  /** A date with a short month, such as Mar 5, 2024. */
  mediumDate: { dateStyle: 'medium' },
  /** A time with seconds, such as 3:05:09 PM. */
  mediumTime: { timeStyle: 'medium' },
  /** A date with its weekday, such as Tuesday, March 5, 2024. */
  fullDate: { dateStyle: 'full' },
  weekday: { weekday: 'long' },
  /** A short weekday, such as Tue. */
  shortWeekday: { weekday: 'short' },
  /** A day of the month with two digits, such as 05. */
  dayOfMonth: { day: '2-digit' },
  /** A short name of a month, such as Mar. */
  shortMonth: { month: 'short' },
  year: { year: 'numeric' },
} satisfies Record<string, Intl.DateTimeFormatOptions>

export type DateForm = keyof typeof forms

/** Caches the formatters of dates, because creating one takes longer than using it a hundred times. */
const formats = new Map<string, Intl.DateTimeFormat>()

/**
 * Formats a date in the current language. If several forms are given, their results are joined with a space.
 */
export function formatDate(date: Date, ...wanted: DateForm[]) {
  void today.value
  // A formatter keeps the time zone in which it was created, but the user may travel. So all formatters use UTC,
  // and get the local time as if it were UTC.
  const localTime = date.getTime() - date.getTimezoneOffset() * 60_000
  return wanted.map((form) => formatOf(form).format(localTime).replaceAll('\u202f', ' ')).join(' ')
}

function formatOf(form: DateForm) {
  const name = `${locale.value} ${form}`
  const known = formats.get(name)
  if (known) return known
  // Falls back to English if the phone does not know the language.
  const format = new Intl.DateTimeFormat([locale.value, 'en'], { ...forms[form], timeZone: 'UTC' })
  formats.set(name, format)
  return format
}
