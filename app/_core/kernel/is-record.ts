export type Fields = Record<string, unknown>

/** Whether what came from outside has fields to read. */
export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
