import { isRecord } from '@/_core/kernel/fields'

/** Returns the first text or number found at one of the paths, such as ['course.slug', 'slug']. */
export function firstValue(record: unknown, paths: string[]) {
  return paths.map((path) => path.split('.').reduce(fieldOf, record)).find(isValue)
}

const fieldOf = (holder: unknown, name: string) => (isRecord(holder) ? holder[name] : undefined)

const isValue = (value: unknown): value is string | number =>
  typeof value === 'number' || (typeof value === 'string' && value !== '')
