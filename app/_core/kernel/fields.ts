export type Fields = Record<string, unknown>

/** Whether an unknown value is an object with fields, so neither null nor an array. */
export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Returns a copy of a record with only those fields for which `isWanted` returns true. */
export const pickFields = (record: object, isWanted: (name: string, value: unknown) => boolean) =>
  Object.fromEntries(Object.entries(record).filter(([name, value]) => isWanted(name, value)))
