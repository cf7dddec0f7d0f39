import { format, min, parseISO } from 'date-fns'
import { type DateValue, readDate } from '@/_core/dates/read-date'

const minAge = 18

/**
 * The date on which the birthday picker opens, and the latest date that it offers. Both are in the time zone
 * of the device and look like "1990-05-02".
 */
export interface BirthdayChoice {
  day: string
  latest: string
}

const dayOf = (moment: Date) => format(moment, 'yyyy-MM-dd')

/** Returns the date on which the picker opens, and the latest date that it offers. */
export function birthdayChoice(stored: DateValue): BirthdayChoice {
  const latest = new Date()
  latest.setUTCFullYear(latest.getUTCFullYear() - minAge)
  return { day: dayOf(min([readDate(stored) ?? latest, latest])), latest: dayOf(latest) }
}

/** The service stores a birthday as a time in UTC: the midnight at which the day begins on this device. */
export const storedBirthday = (day: string) => parseISO(day.slice(0, 10)).toISOString()
