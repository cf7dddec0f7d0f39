import { computed, reactive, ref, shallowRef } from 'vue'
import { findBrokenRule, isEmpty, type BrokenRule, type Rules } from './rules'
import { useServiceCheck, type Refusal } from './service-check'

export type FieldError = BrokenRule | Refusal

export interface Field<T = string> {
  /** What the user typed or chose: bind the input to it. No rule ever changes it. */
  entry: T
  /** The entry once it is accepted, else absent. While a service is asked, what was accepted before. */
  readonly value: T | undefined
  readonly error: FieldError | undefined
  /** The user has had the chance to finish. */
  readonly showsError: boolean
  readonly isChecking: boolean
  readonly isEdited: boolean
  readonly rules: Rules<T>
  /** The user left the field, or tried to submit it. */
  leave(): void
  /** Asks the service again: it did not answer, or its answer depends on more than the entry. */
  recheck(): void
  /** The entry is now what the field started with. */
  settle(): void
  /** Brings back what the field started with. */
  reset(): void
}

/** One field of a form; `useForm` joins them. */
export function useField<T = string>(initial: T, rules: NoInfer<Rules<T>> = {}): Field<T> {
  const entry = shallowRef(initial)
  const start = shallowRef(initial)
  const isLeft = ref(false)
  const trimmed = computed(() => trim(entry.value, rules))
  const brokenRule = computed(() => findBrokenRule(trimmed.value, rules))

  const { isChecking, refusal, recheck } = useServiceCheck(
    trimmed,
    () => !!rules.check && !isEmpty(trimmed.value) && !brokenRule.value,
    (value) => rules.check!(value),
    rules.debounce,
  )
  const error = computed(() => brokenRule.value ?? refusal.value)

  const value = computed<T | undefined>((before) => {
    // Before any question about `required`: of two fields, each may be required while the other is empty.
    if (isEmpty(trimmed.value)) return trimmed.value
    if (isChecking.value) return before
    return error.value ? undefined : trimmed.value
  })

  // A reactive record reads as the values of its refs, which the compiler cannot see for every T.
  return reactive({
    entry,
    value,
    error,
    // A service answers after a pause in the typing: nothing to wait for.
    showsError: computed(() => !!refusal.value || (isLeft.value && !!error.value)),
    isChecking,
    isEdited: computed(() => entry.value !== start.value),
    rules,
    leave: () => void (isLeft.value = true),
    recheck,
    settle() {
      start.value = entry.value
      isLeft.value = false
    },
    reset() {
      entry.value = start.value
      isLeft.value = false
    },
  }) as Field<T>
}

/** A text without the blanks around it, of the same type. */
const trim = <T>(entry: T, { isVerbatim }: Rules<T>) =>
  typeof entry === 'string' && !isVerbatim ? (entry.trim() as typeof entry) : entry
