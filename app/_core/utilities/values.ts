import { addDays } from 'date-fns'

/** Whether the array `haystack` contains at least one item of `list`. */
export const arrayContains = <T>(haystack: T[], list: T[]) =>
  list.some((item) => haystack.includes(item))

/** Adds calendar days and keeps the time of day. Returns undefined if `date` is not a `Date`. */
export const dateAddDays = (date: unknown, days: number) =>
  date instanceof Date ? addDays(date, days) : undefined

/** Combines lists of keys, names and colours, which have the same order, into the options of a field. */
export const combineKeysValues = <Key>(keys: Key[], values: string[], colors: string[] = []) =>
  keys.map((id, index) => ({
    id,
    name: values[index],
    ...(colors.length > 0 && { color: colors[index] }),
  }))

/** Returns a random id in the form of a UUID. It can be guessed, so don't use it as a secret. */
export const generateGuuid = () => [2, 1, 1, 1, 3].map(randomGroups).join('-')

const randomGroups = (count: number) =>
  Array.from({ length: count }, () =>
    Math.floor((1 + Math.random()) * 0x10000)
      .toString(16)
      .slice(1),
  ).join('')

export const escapeStringForRegex = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
