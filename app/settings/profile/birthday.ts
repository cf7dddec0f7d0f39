import { format, min, parseISO } from 'date-fns'
import { type DateValue, readDate } from '@/_core/dates/read-date'

const youngest = 18

/** Days of the device, such as "1990-05-02". */
export interface BirthdayChoice {
  day: string
  latest: string
}

const dayOf = (moment: Date) => format(moment, 'yyyy-MM-dd')

/** Where the picker opens, and where it ends. */
export function birthdayChoice(stored: DateValue): BirthdayChoice {
  const latest = new Date()
  latest.setUTCFullYear(latest.getUTCFullYear() - youngest)
  return { day: dayOf(min([readDate(stored) ?? latest, latest])), latest: dayOf(latest) }
}

/** The service keeps a moment: the midnight of that day on this device, in UTC. */
export const storedBirthday = (day: string) => parseISO(day.slice(0, 10)).toISOString()
