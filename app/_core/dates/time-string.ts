import { capitalize } from 'vue'
import { formatDate } from '../i18n/dates'
import { translate } from '../i18n/translate'
import { readDate, type DateValue } from './read-date'

const minute = 60
const hour = 60 * minute
const day = 24 * hour

/**
 * The texts for the age of a date, such as "5 hours ago". A text applies from an age of `from` seconds. If it
 * has a `unit`, in seconds, the number of whole units precedes it.
 */
const steps: [from: number, text: string, unit?: number][] = [
  [2 * day, 'DAYS_AGO', day],
  [day, 'DAY_AGO'],
  [2 * hour, 'HOURS_AGO', hour],
  [hour, 'HOUR_AGO'],
  [2 * minute, 'MINUTES_AGO', minute],
  [minute, 'ONE_MINUTE_AGO'],
  [30, 'LESS_THAN_A_MINUTE_AGO'],
  [0, 'A_FEW_SECONDS_AGO'],
]

/** Returns how long ago a date was, such as "5 hours ago". After a week, returns the date and time. */
export function timeString(value: DateValue, now = Date.now()): string {
  const date = value ? readDate(value) : undefined
  if (!date) return ''

  const past = now - date.getTime()
  if (past <= 0 || past >= 7 * day * 1000) {
    return capitalize(formatDate(date, 'shortDate', 'shortTime'))
  }
  const seconds = past / 1000
  const [, text, unit] = steps.find(([from]) => seconds >= from)!
  return (unit ? `${Math.floor(seconds / unit)} ` : '') + translate(text)
}
