import { dateToIsoString } from '../dates/date-to-iso-string'
import type { DateValue } from '../dates/read-date'
import { timeString } from '../dates/time-string'
import { evaluate } from '../expression/evaluate'
import { type Filter, parse } from '../expression/parse'
import { fileSize } from '../files/file-size'
import { translate } from '../i18n/translate'
import type { Fields } from '../kernel/fields'
import { shadeBlendConvert } from '../ui/shade-blend-convert'
import { htmlLinky } from './html-linky'
import { stripTags } from './strip-tags'

/** Anything but a text comes back as it is. */
const ofText =
  (filter: (text: string, ...inputs: never[]) => unknown): Filter =>
  (value, ...inputs) =>
    typeof value === 'string' ? filter(value, ...(inputs as never[])) : value

/** What a page can send a value through: `{{ file.length | fileSize }}`. */
export const filters: Record<string, Filter> = {
  breakline: ofText((text) => text.replaceAll('\n', '<br />')),
  dateToIsoString: (date) => (date instanceof Date ? dateToIsoString(date) : date),
  fileSize,
  htmlLinky: ofText(htmlLinky),
  propsFilter,
  shadeBlendConvert: ofText(shadeBlendConvert),
  startFrom: (list, start) => (Array.isArray(list) ? list.slice(Number(start)) : []),
  stripTags: ofText(stripTags),
  timeString: (date) => timeString(date as DateValue),
  translate: ofText((key, values) => (isKey(key) ? translate(key, textValues(values)) : key)),
  // Nothing is trusted for being called so: what a page shows or loads is checked where it is used.
  trustAsHtml: (markup) => markup,
  trustAsResourceUrl: (address) => address,
}

/** One that is missing shows as it is, and must not bring places for values of its own. */
export const isKey = (text: string) => !text.includes('{')

/** For the places in a text: a record, or one that is written in quotes. */
function textValues(values: unknown): Fields {
  return Object(typeof values === 'string' ? evaluate(parse(values)) : values)
}

/** The items of which any of the named fields holds the text that is looked for in it. */
function propsFilter(list: unknown, wanted: unknown) {
  if (!Array.isArray(list)) return list
  const lower = (value: unknown) => String(value).toLowerCase()
  const searches = Object.entries(wanted ?? {})
  return list.filter((item?: Fields) =>
    searches.some(([name, text]) => {
      const value = item?.[name] ?? undefined
      return value !== undefined && lower(value).includes(lower(text))
    }),
  )
}
