import { readDate } from '@/_core/dates/read-date'
import { formatDate } from '@/_core/i18n/dates'

type Value = string | null | undefined

function writer(write: (date: Date) => string) {
  return (value: Value) => {
    const date = readDate(value)
    return date ? write(date) : ''
  }
}

export const shortTime = writer((date) => formatDate(date, 'shortDate', 'shortTime'))
export const mediumTime = writer((date) => formatDate(date, 'mediumDate', 'mediumTime'))
export const examTime = writer(
  (date) => `${formatDate(date, 'mediumDate')} - ${formatDate(date, 'shortTime')}`,
)
