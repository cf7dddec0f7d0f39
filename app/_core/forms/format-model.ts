import { readDate } from '../dates/read-date'
import { type Fields, isRecord } from '../kernel/fields'

/** What a form says of one of its fields. Texts are translation keys; those of `values` are not. */
export interface FieldDefinition {
  isVisible: boolean
  name: string
  order: number
  placeholder?: string | null
  required?: boolean | null
  type: 'text' | 'date' | 'select' | 'textarea'
  /** The options of a select. */
  values?: readonly { value: string; label: string }[] | null
}

/** A definition with its place in a record, and what stands there. */
export type ProfileField<Definition = FieldDefinition> = Definition & {
  field: string
  /** The id and name of its input. */
  identifier: string
  value: unknown
}

/** The fields of a form over a record, in their order. Without definitions, the record itself. */
export function formatModel<Model extends object>(record: Model): Model
export function formatModel<Definition extends { order: number; type: string }>(
  record: object,
  definitions: Record<string, Definition>,
): ProfileField<Definition>[]
export function formatModel(
  record: object,
  definitions?: Record<string, { order: number; type: string }>,
) {
  if (!definitions) return record
  const values = new Map(Object.entries(record))
  return Object.entries(definitions)
    .map(([field, definition]) => {
      const stored = values.get(field)
      const isDate = definition.type === 'date' && typeof stored === 'string'
      const value = isDate ? readDate(stored) : stored
      return { ...definition, field, identifier: `${field}_field`, value }
    })
    .sort((one, other) => one.order - other.order)
}

/** Writes the values of fields into a record, each at the path of its `field`. */
export function formatPayload(fields: { field: string; value: unknown }[], base: Fields = {}) {
  for (const { field, value } of fields) setAtPath(base, field, value)
  return base
}

/** Services name fields too, and these names lead to what all objects share. */
const refusedNames = ['__proto__', 'prototype', 'constructor']

/** "metadata.company" writes into a nested record, and creates it. */
export function setAtPath(record: Fields, path: string, value: unknown) {
  const names = path.split('.')
  if (names.some((name) => refusedNames.includes(name))) return
  const last = names.pop()!
  let holder = record
  for (const name of names) {
    const nested = holder[name]
    holder = holder[name] = isRecord(nested) ? nested : {}
  }
  holder[last] = value
}
