import type { NetworkEntry } from '@/_core/data/social/types'
import { readDate } from '@/_core/dates/read-date'
import { formatDate } from '@/_core/i18n/dates'

export function publishedAt(entry: NetworkEntry) {
  const date = readDate(entry.publishedAt)
  return date ? formatDate(date, 'mediumDate', 'mediumTime') : ''
}
