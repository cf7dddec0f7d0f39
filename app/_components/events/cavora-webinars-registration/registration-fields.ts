import { computed, reactive } from 'vue'
import { evaluate } from '@/_core/expression/evaluate'
import { parse } from '@/_core/expression/parse'
import { type Field, useField } from '@/_core/forms/field'
import { setAtPath } from '@/_core/forms/format-model'
import { isEmpty } from '@/_core/forms/rules'
import type { Fields } from '@/_core/kernel/fields'
import { markupNames } from '@/_core/markup/markup-names'
import type { Definition } from './definitions'

/** A definition with its answer. The conditions of sub-fields read these. */
export interface RegistrationField extends Omit<Definition, 'values' | 'fields'> {
  values: { label: unknown; value: unknown }[]
  fields: RegistrationField[]
  input: Field<unknown>
  isShown: boolean
}

/** Organisers write patterns and conditions by hand: what cannot be read counts as none. */
function readable<T>(text: string | null | undefined, read: (text: string) => T) {
  try {
    return text ? read(text) : undefined
  } catch {
    return undefined
  }
}

/** `vm` is what conditions know by that name. */
export function useRegistrationField(
  definition: Definition,
  vm: object,
  parent?: () => RegistrationField,
): RegistrationField {
  const condition = readable(definition.condition, parse)
  const pattern = readable(definition.pattern, (text) => new RegExp(`^(?:${text})$`))

  const isShown = computed(() => {
    if (parent && !parent().isShown) return false
    return !condition || !!evaluate(condition, { ...markupNames(vm), field, item: field })
  })
  // What the user cannot see or change must not hold up the form.
  const isAsked = () => isShown.value && ['text', 'select'].includes(definition.type ?? '')
  const input = useField<unknown>(definition.value ?? null, {
    required: () => definition.required === true && isAsked(),
    pattern: { test: (text) => !pattern || !isAsked() || pattern.test(text) },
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

/** Each field, followed by its sub-fields. */
export const withSubFields = (fields: RegistrationField[]): RegistrationField[] =>
  fields.flatMap((field) => [field, ...withSubFields(field.fields)])

/** What is sent. A field without an answer goes as null; a sub-field then leaves its place alone. */
export function answersOf(fields: RegistrationField[]) {
  const answers: Fields = { metadata: {} }
  for (const { field } of fields) setAtPath(answers, field!, null)
  for (const { field, identifier, input } of withSubFields(fields)) {
    const path = field || identifier
    if (path && !isEmpty(input.value)) setAtPath(answers, path, input.value)
  }
  return answers
}
