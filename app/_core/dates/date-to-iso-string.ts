import { lightFormat } from 'date-fns'

/** A local date and time without a zone, as answers keep it: 2026-03-05T09:30:00. */
export const dateToIsoString = (date: Date) => lightFormat(date, "y-MM-dd'T'HH:mm:ss")
