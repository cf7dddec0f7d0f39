import { isValid, parseISO } from 'date-fns'

/** A date as services and screens hand it over: a text is ISO 8601, a number counts milliseconds. */
export type DateValue = Date | number | string | null | undefined

export function readDate(value: DateValue): Date | undefined {
  if (value === null || value === undefined) return undefined
  // The platform's own reader fails on some phones at offsets such as "+0200".
  const date = typeof value === 'string' ? parseISO(value) : new Date(value)
  return isValid(date) ? date : undefined
}
