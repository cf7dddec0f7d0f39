import { isoStringDateToDate } from '../dates/iso-string-date-to-date'

/**
 * Creates a function for expressions that reads a part, such as the hour, from a date in text form. The
 * function uses the local time zone. It returns null if the text is empty.
 */
const ofDate = (read: (date: Date) => number) => (text?: string) => {
  const date = isoStringDateToDate(text)
  return date ? read(date) : null
}

/** The functions that expressions in pages can call, such as "round(2.5)". */
export const functions: Record<string, (...inputs: never[]) => unknown> = {
  getHour: ofDate((date) => date.getHours()),
  getMinute: ofDate((date) => date.getMinutes()),
  getSecond: ofDate((date) => date.getSeconds()),
  /** Returns the day of the week as a number from 0 (Sunday) to 6 (Saturday). */
  getWeekday: ofDate((date) => date.getDay()),
  getDay: ofDate((date) => date.getDate()),
  getMonth: ofDate((date) => date.getMonth() + 1),
  getYear: ofDate((date) => date.getFullYear()),
  getCurrentTime: Date.now,
  dateNew: isoStringDateToDate,
  round: (value: number | string, decimals = 0) =>
    Number(parseFloat(String(value)).toFixed(decimals)),
}

/**
 * The methods that expressions in pages can call, by the type of value to which they belong. For safety, the
 * list contains no method that takes a function as an argument.
 */
export const methods = new Map<unknown, RegExp>([
  [String, /^(charAt|endsWith|includes|indexOf|slice|split|startsWith|to(Lower|Upper)Case|trim)$/],
  [Array, /^(concat|includes|indexOf|join|slice)$/],
  [Number, /^toFixed$/],
  [Date, /^get\w+$/],
])
