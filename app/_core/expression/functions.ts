import { isoStringDateToDate } from '../dates/iso-string-date-to-date'

/** Dates are texts, read as local times. Without one there is no hour to tell. */
const ofDate = (read: (date: Date) => number) => (text?: string) => {
  const date = isoStringDateToDate(text)
  return date ? read(date) : null
}

/** What expressions can call by name. */
export const functions: Record<string, (...inputs: never[]) => unknown> = {
  getHour: ofDate((date) => date.getHours()),
  getMinute: ofDate((date) => date.getMinutes()),
  getSecond: ofDate((date) => date.getSeconds()),
  /** From 0, Sunday. */
  getWeekday: ofDate((date) => date.getDay()),
  getDay: ofDate((date) => date.getDate()),
  getMonth: ofDate((date) => date.getMonth() + 1),
  getYear: ofDate((date) => date.getFullYear()),
  getCurrentTime: Date.now,
  dateNew: isoStringDateToDate,
  round: (value: number | string, decimals = 0) =>
    Number(parseFloat(String(value)).toFixed(decimals)),
}

/** What they can call on a value, by its type. None of these takes a function. */
export const methods = new Map<unknown, RegExp>([
  [String, /^(charAt|endsWith|includes|indexOf|slice|split|startsWith|to(Lower|Upper)Case|trim)$/],
  [Array, /^(concat|includes|indexOf|join|slice)$/],
  [Number, /^toFixed$/],
  [Date, /^get\w+$/],
])
