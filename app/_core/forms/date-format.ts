import { format, isValid, parse } from 'date-fns'
import { readDate, type DateValue } from '../dates/read-date'

/** Written with YYYY, MM, DD, HH, mm, ss, SSS and ZZ; all else stands for itself. */
interface Formats {
  dateFormat?: string
  /** Without one, a moment is stored in full, and any date of ISO 8601 is read. */
  dateModelFormat?: string
}

const tokens: Record<string, string> = { YYYY: 'yyyy', DD: 'dd', ZZ: 'xx' }

/** The same in the words of the date library. */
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

/** For a field that shows or stores its dates in another way than `dateFormat`. */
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
 * Dates in forms, which show a day and store a moment. It is also the rule for such a field:
 *
 *     const birthday = useField(dateFormat.show(profile.birthday), { pattern: dateFormat })
 *     profile.birthday = dateFormat.store(birthday.entry)
 */
export const dateFormat = createDateFormat()
