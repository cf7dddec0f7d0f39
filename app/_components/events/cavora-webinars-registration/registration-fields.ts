import { computed, reactive } from 'vue'
import { evaluate } from '@/_core/expression/evaluate'
import { parse } from '@/_core/expression/parse'
import { type Field, useField } from '@/_core/forms/field'
import { setAtPath } from '@/_core/forms/format-model'
import { isEmpty } from '@/_core/forms/rules'
import type { Fields } from '@/_core/kernel/fields'
import { markupNames } from '@/_core/markup/markup-names'
import type { Definition } from './definitions'

/**
 * A field of the registration form with the user's answer. The conditions that show or hide sub-fields can
 * read these properties.
 */
export interface RegistrationField extends Omit<Definition, 'values' | 'fields'> {
  values: { label: unknown; value: unknown }[]
  fields: RegistrationField[]
  input: Field<unknown>
  isShown: boolean
}

/** Parses a field's pattern or condition. Organisers write them by hand, so an invalid one is ignored. */
function parseOrIgnore<T>(text: string | null | undefined, read: (text: string) => T) {
  try {
    return text ? read(text) : undefined
  } catch {
    return undefined
  }
}

/**
 * Creates a field of the registration form, and its sub-fields. The conditions of sub-fields can read the
 * state of the form as `vm`.
 */
export function useRegistrationField(
  definition: Definition,
  vm: object,
  parent?: () => RegistrationField,
): RegistrationField {
  const condition = parseOrIgnore(definition.condition, parse)
  const pattern = parseOrIgnore(definition.pattern, (text) => new RegExp(`^(?:${text})$`))

  const isShown = computed(() => {
    if (parent && !parent().isShown) return false
    return !condition || !!evaluate(condition, { ...markupNames(vm), field, item: field })
  })
  // A field that the user cannot see or change is not validated, because it would block the form.
  const isValidated = () => isShown.value && ['text', 'select'].includes(definition.type ?? '')
  const input = useField<unknown>(definition.value ?? null, {
    required: () => definition.required === true && isValidated(),
    pattern: { test: (text) => !pattern || !isValidated() || pattern.test(text) },
  })

  const field: RegistrationField = reactive({
    ...definition,
    value: computed(() => input.entry),
    values: (definition.values ?? []).map((choice) =>
      typeof choice === 'object'
        ? { label: choice.label, value: choice.value }
        : { label: choice, value: choice },
    ),
    fields: (definition.fields ?? []).map((sub) => useRegistrationField(sub, vm, () => field)),
    input,
    isShown,
  })
  return field
}

/** Returns a flat list of the fields, each followed by its sub-fields. */
export const withSubFields = (fields: RegistrationField[]): RegistrationField[] =>
  fields.flatMap((field) => [field, ...withSubFields(field.fields)])

/**
 * Returns the answers of the form to send. A main field without an answer is sent as null, and a sub-field
 * without one is left out.
 */
export function answersOf(fields: RegistrationField[]) {
  const answers: Fields = { metadata: {} }
  for (const { field } of fields) setAtPath(answers, field!, null)
  for (const { field, identifier, input } of withSubFields(fields)) {
    const path = field || identifier
    if (path && !isEmpty(input.value)) setAtPath(answers, path, input.value)
  }
  return answers
}
