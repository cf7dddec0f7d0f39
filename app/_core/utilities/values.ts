import { addDays } from 'date-fns'

/** Whether any item of the list stands in the haystack. */
export const arrayContains = <T>(haystack: T[], list: T[]) =>
  list.some((item) => haystack.includes(item))

/** The same time of day, so many days of the calendar later. What is no date gives nothing. */
export const dateAddDays = (date: unknown, days: number) =>
  date instanceof Date ? addDays(date, days) : undefined

/** The choices of a field from lists that belong together by their order. */
export const combineKeysValues = <Key>(keys: Key[], values: string[], colors: string[] = []) =>
  keys.map((id, index) => ({
    id,
    name: values[index],
    ...(colors.length > 0 && { color: colors[index] }),
  }))

/** Looks like a UUID, and is no secret. */
export const generateGuuid = () => [2, 1, 1, 1, 3].map(randomGroups).join('-')

const randomGroups = (count: number) =>
  Array.from({ length: count }, () =>
    Math.floor((1 + Math.random()) * 0x10000)
      .toString(16)
      .slice(1),
  ).join('')

export const escapeStringForRegex = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
