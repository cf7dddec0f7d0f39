import { shallowRef } from 'vue'

/** The language in which dates and numbers are formatted. Set together with the texts. */
export const locale = shallowRef('en')

const forms = {
  /** 3/5/24 */
  shortDate: { dateStyle: 'short' },
  /** 03/05/2024 */
  numericDate: { day: '2-digit', month: '2-digit', year: 'numeric' },
  /** 3:05 PM */
  shortTime: { timeStyle: 'short' },
  /** Mar 5, 2024 */
  mediumDate: { dateStyle: 'medium' },
  /** 3:05:09 PM */
  mediumTime: { timeStyle: 'medium' },
  /** Tuesday, March 5, 2024 */
  fullDate: { dateStyle: 'full' },
  /** Tuesday */
  weekday: { weekday: 'long' },
  /** Tue */
  shortWeekday: { weekday: 'short' },
  /** 05 */
  dayOfMonth: { day: '2-digit' },
  /** Mar */
  shortMonth: { month: 'short' },
  /** 2024 */
  year: { year: 'numeric' },
} satisfies Record<string, Intl.DateTimeFormatOptions>

export type DateForm = keyof typeof forms

/** Creating a formatter takes longer than using it a hundred times. */
const formats = new Map<string, Intl.DateTimeFormat>()

/** Formats a date in the current language. Several forms are joined with a space. */
export const formatDate = (date: Date, ...wanted: DateForm[]) =>
  wanted.map((form) => formatOf(form).format(date).replaceAll('\u202f', ' ')).join(' ')

function formatOf(form: DateForm) {
  const name = `${locale.value} ${form}`
  const known = formats.get(name)
  if (known) return known
  // Falls back to English if the phone does not know the language.
  const format = new Intl.DateTimeFormat([locale.value, 'en'], forms[form])
  formats.set(name, format)
  return format
}
