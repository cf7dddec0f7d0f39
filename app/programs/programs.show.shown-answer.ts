import type { DateType, ProgramAnswer } from '@/_core/data/records/program'
import { isoStringDateToDate } from '@/_core/dates/iso-string-date-to-date'
import { type DateForm, formatDate } from '@/_core/i18n/dates'

const dateForms: Record<DateType, DateForm[]> = {
  DATE: ['shortDate'],
  DATE_TIME: ['mediumDate', 'mediumTime'],
  TIME: ['mediumTime'],
}

function dateText(text: string, type: DateType) {
  const date = isoStringDateToDate(text)
  return date && !Number.isNaN(date.getTime()) ? formatDate(date, ...dateForms[type]) : text
}

/** Returns how to show an answer: the user's own text as plain text, and the author's text as HTML. */
export function shownAnswer({ chainType, value, label, dateType }: ProgramAnswer): {
  text?: string
  html?: string
  fileId?: number
} {
  const written = String(value ?? '')
  switch (chainType) {
    case 'media':
      return { fileId: Number(value) || undefined }
    case 'date':
      return dateType && dateType in dateForms ? { text: dateText(written, dateType) } : {}
    case 'radio':
    case 'checkbox':
      return { html: String(label ?? '') }
    case 'output':
      return { html: written }
    case 'openText':
    case 'number':
    case 'eqvas':
    case 'text':
      return { text: written }
    default:
      return {}
  }
}
