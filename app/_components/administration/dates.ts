import { readDate } from '@/_core/dates/read-date'
import { formatDate } from '@/_core/i18n/dates'

type Value = string | null | undefined

function createFormatter(format: (date: Date) => string) {
  return (value: Value) => {
    const date = readDate(value)
    return date ? format(date) : ''
  }
}

export const shortTime = createFormatter((date) => formatDate(date, 'shortDate', 'shortTime'))
export const mediumTime = createFormatter((date) => formatDate(date, 'mediumDate', 'mediumTime'))
export const examTime = createFormatter(
  (date) => `${formatDate(date, 'mediumDate')} - ${formatDate(date, 'shortTime')}`,
)
