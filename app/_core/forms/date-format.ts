import { format, isValid, parse } from 'date-fns'
import { readDate, type DateValue } from '../dates/read-date'

const shownFormat = 'MM/dd/yyyy'
const storedFormat = "yyyy-MM-dd'T'HH:mm:ss.SSSxx"

const read = (shown: string) => parse(shown, shownFormat, new Date())

/**
 * Dates in forms, which show a day and store a moment. It is also the rule for such a field:
 *
 *     const birthday = useField(dateFormat.show(profile.birthday), { pattern: dateFormat })
 *     profile.birthday = dateFormat.store(birthday.entry)
 */
export const dateFormat = {
  show(stored: DateValue): string {
    const date = readDate(stored)
    return date ? format(date, shownFormat) : ''
  },
  store(shown: string): string | null {
    const date = read(shown)
    return isValid(date) ? format(date, storedFormat) : null
  },
  test: (shown: string) => isValid(read(shown)),
}
