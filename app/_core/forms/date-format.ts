import { format, isValid, parse } from 'date-fns'
import { readDate, type DateValue } from '../dates/read-date'

/**
 * Date formats consist of YYYY, MM, DD, HH, mm, ss, SSS and ZZ. Any other text in them is shown as it is.
 */
interface Formats {
  dateFormat?: string
  /** The format of the stored date. By default, any ISO 8601 date is read, and a full one is stored. */
  dateModelFormat?: string
}

const tokens: Record<string, string> = { YYYY: 'yyyy', DD: 'dd', ZZ: 'xx' }

/** Translates a date format into the syntax of the date library. */
const patternOf = (written: string) =>
  written
    .split(/(YYYY|MM|DD|HH|mm|ss|SSS|ZZ)/)
    .map((part, index) =>
      index % 2 ? (tokens[part] ?? part) : part && `'${part.replaceAll("'", "''")}'`,
    )
    .join('')

function read(text: string, pattern: string) {
  const date = parse(text, pattern, new Date())
  return isValid(date) ? date : undefined
}

/** Creates a date format for a field that shows or stores dates in another way than `dateFormat`. */
export function createDateFormat({ dateFormat = 'MM/DD/YYYY', dateModelFormat }: Formats = {}) {
  const shownAs = patternOf(dateFormat)
  const storedAs = patternOf(dateModelFormat ?? 'YYYY-MM-DDTHH:mm:ss.SSSZZ')

  return {
    show(stored: DateValue): string {
      const date =
        dateModelFormat && typeof stored === 'string' ? read(stored, storedAs) : readDate(stored)
      return date ? format(date, shownAs) : ''
    },
    store(shown: string): string | null {
      const date = read(shown, shownAs)
      return date ? format(date, storedAs) : null
    },
    test: (shown: string) => Boolean(read(shown, shownAs)),
  }
}

/**
 * The usual date format of forms: shows MM/DD/YYYY and stores ISO 8601. Also validates a field as its
 * `pattern`:
 *
 *     const birthday = useField(dateFormat.show(profile.birthday), { pattern: dateFormat })
 *     profile.birthday = dateFormat.store(birthday.entry)
 */
export const dateFormat = createDateFormat()
