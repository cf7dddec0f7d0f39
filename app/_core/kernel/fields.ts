export type Fields = Record<string, unknown>

/** Whether what came from outside has fields to read. */
export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Those fields that are wanted, by name and value. */
export const pickFields = (record: object, isWanted: (name: string, value: unknown) => boolean) =>
  Object.fromEntries(Object.entries(record).filter(([name, value]) => isWanted(name, value)))
