import { readDate } from '../dates/read-date'
import { type Fields, isRecord } from '../kernel/fields'

/** The definition of a form field. Its texts are translation keys, except for those in `values`. */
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

/**
 * A form field for one value of a record: its definition, the name of the value in the record, and the
 * value.
 */
export type ProfileField<Definition = FieldDefinition> = Definition & {
  field: string
  /** The `id` and `name` attributes of the field's input element. */
  identifier: string
  value: unknown
}

/** Returns the form fields for a record, sorted by `order`. Without definitions, returns the record. */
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

/**
 * Writes the values of form fields into a record. `field` is the path in the record, such as
 * "metadata.company".
 */
export function formatPayload(fields: { field: string; value: unknown }[], base: Fields = {}) {
  for (const { field, value } of fields) setAtPath(base, field, value)
  return base
}

/**
 * Field names that are refused. A service can define field names, and these would let it change the
 * prototype of all objects.
 */
const refusedNames = ['__proto__', 'prototype', 'constructor']

/** Sets the value at a path such as "metadata.company". Creates missing records on the way. */
export function setAtPath(record: Fields, path: string, value: unknown) {
  const names = path.split('.')
  if (names.some((name) => refusedNames.includes(name))) return
  const last = names.pop()!
  let target = record
  for (const name of names) {
    const nested = target[name]
    target = target[name] = isRecord(nested) ? nested : {}
  }
  target[last] = value
}
