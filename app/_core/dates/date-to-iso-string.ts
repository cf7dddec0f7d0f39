import { lightFormat } from 'date-fns'

/** Formats a local date and time without a time zone, as stored answers have it: 2026-03-05T09:30:00. */
export const dateToIsoString = (date: Date) => lightFormat(date, "y-MM-dd'T'HH:mm:ss")
