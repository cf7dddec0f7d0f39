import { isoStringDateToDate } from '../dates/iso-string-date-to-date'

/** Makes a function that takes a date as text and reads it as local time. It returns null without a date. */
const withLocalDate = (read: (date: Date) => number) => (text?: string) => {
  const date = isoStringDateToDate(text)
  return date ? read(date) : null
}

/** The functions that expressions can call by name. */
export const functions: Record<string, (...inputs: never[]) => unknown> = {
  getHour: withLocalDate((date) => date.getHours()),
  getMinute: withLocalDate((date) => date.getMinutes()),
  getSecond: withLocalDate((date) => date.getSeconds()),
  /** Returns the day of the week as a number from 0 (Sunday) to 6 (Saturday). */
  getWeekday: withLocalDate((date) => date.getDay()),
  getDay: withLocalDate((date) => date.getDate()),
  getMonth: withLocalDate((date) => date.getMonth() + 1),
  getYear: withLocalDate((date) => date.getFullYear()),
  getCurrentTime: Date.now,
  dateNew: isoStringDateToDate,
  round: (value: number | string, decimals = 0) =>
    Number(parseFloat(String(value)).toFixed(decimals)),
}

/**
 * The methods that expressions can call on a value, by the type of the value. None of them takes a callback.
 */
export const methods = new Map<unknown, RegExp>([
  [String, /^(charAt|endsWith|includes|indexOf|slice|split|startsWith|to(Lower|Upper)Case|trim)$/],
  [Array, /^(concat|includes|indexOf|join|slice)$/],
  [Number, /^toFixed$/],
  [Date, /^get\w+$/],
])
