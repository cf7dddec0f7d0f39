import { isValid, parseISO } from 'date-fns'

/** A date from a service or a screen. A string is in ISO 8601, and a number is in milliseconds. */
export type DateValue = Date | number | string | null | undefined

export function readDate(value: DateValue): Date | undefined {
  if (value === null || value === undefined) return undefined
  // Use `parseISO` for texts, because `new Date(text)` fails on some phones for an offset such as "+0200".
  const date = typeof value === 'string' ? parseISO(value) : new Date(value)
  return isValid(date) ? date : undefined
}
