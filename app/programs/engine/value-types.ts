import { isoStringDateToDate } from '@/_core/dates/iso-string-date-to-date'
import { type DateForm, formatDate } from '@/_core/i18n/dates'

export const varTypes = {
  time: 'time',
  date: 'date',
  dateTime: 'dateTime',
  number: 'number',
  string: 'string',
  array: 'array',
} as const

type VarType = keyof typeof varTypes

/**
 * The patterns that determine the type of a stored answer. Their order matters, because the first match
 * counts: a time of day is stored as a time on 1 January 1970, and a date as its midnight.
 */
const textTypes: [RegExp, VarType][] = [
  [/^1970-01-01T\d\d:\d\d:\d\d/, varTypes.time],
  [/^\d{4}-\d\d-\d\dT00:00:00/, varTypes.date],
  [/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d/, varTypes.dateTime],
  [/^\s*[-+]?(\d+(\.\d*)?|\.\d+)(e[-+]?\d+)?\s*$/i, varTypes.number],
]

export function detectTypeByValue(value: unknown): VarType | undefined {
  if (typeof value === 'number') return varTypes.number
  if (Array.isArray(value)) return varTypes.array
  if (typeof value !== 'string') return undefined
  return textTypes.find(([form]) => form.test(value))?.[1] ?? varTypes.string
}

const dateForms: Partial<Record<VarType, DateForm[]>> = {
  time: ['mediumTime'],
  date: ['mediumDate'],
  dateTime: ['mediumDate', 'mediumTime'],
}

/** Formats a value for display. */
export function formatValueByType(value: unknown): unknown {
  if (Array.isArray(value)) return value.join(', ')
  const type = detectTypeByValue(value)
  const forms = type && dateForms[type]
  return forms ? formatDate(isoStringDateToDate(value as string)!, ...forms) : value
}

/**
 * Turns texts and dates into string literals for an expression. Numbers stay as they are, even if stored as
 * text.
 */
export const quotesValuesString = (values: unknown[]) =>
  values.map((value) =>
    typeof value === 'string' && detectTypeByValue(value) !== varTypes.number
      ? `'${value.replace(/['"\\]/g, '\\$&')}'`
      : value,
  )
