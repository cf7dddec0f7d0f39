import type { HubEvent } from '@/_core/data/records/article'
import { readDate } from '@/_core/dates/read-date'
import { type DateForm, formatDate } from '@/_core/i18n/dates'

/** Formats a date of an event. The date may be a field of the event's record, or of the `content` in it. */
export function eventDate(
  event: HubEvent,
  name: 'startsAt' | 'endsAt' | 'publishedAt',
  form: DateForm = 'fullDate',
) {
  const date = readDate(event[name] ?? event.content?.[name])
  return date && formatDate(date, form)
}
