import { computed, reactive, ref, shallowRef } from 'vue'
import { findBrokenRule, isEmpty, type BrokenRule, type Rules } from './rules'
import { useServiceCheck, type Refusal } from './service-check'

export type FieldError = BrokenRule | Refusal

export interface Field<T = string> {
  /** What the user typed or chose, for the `v-model` of the input. Validation never changes it. */
  entry: T
  /**
   * The user's entry if it is valid or empty, or else undefined. While a service checks a new entry, the
   * previous valid one.
   */
  readonly value: T | undefined
  readonly error: FieldError | undefined
  /**
   * Whether to show `error`: once the user has left the field, or if the service refuses or cannot check
   * the entry.
   */
  readonly showsError: boolean
  readonly isChecking: boolean
  readonly isEdited: boolean
  readonly rules: Rules<T>
  /** Makes the field show its error. Called when the user leaves the field or submits the form. */
  markTouched(): void
  /** Repeats the check by the service, after a failed request or a change in another field. */
  recheck(): void
  /** Makes the current entry the initial one, to which `isEdited` and `reset` refer. */
  acceptAsInitial(): void
  /** Restores the initial entry. */
  reset(): void
}

/** Creates a form field. `useForm` combines several fields into a form. */
export function useField<T = string>(initial: T, rules: NoInfer<Rules<T>> = {}): Field<T> {
  const entry = shallowRef(initial)
  const initialEntry = shallowRef(initial)
  const isTouched = ref(false)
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
    // Return before `error` is read, because reading it calls `required`. Two fields may each be required
    // only while the other is empty: their values would then depend on each other in an endless loop.
    if (isEmpty(trimmed.value)) return trimmed.value
    if (isChecking.value) return before
    return error.value ? undefined : trimmed.value
  })

  // The cast is needed because the compiler cannot infer how `reactive` unwraps the refs of a generic T.
  return reactive({
    entry,
    value,
    error,
    // Show at once that the service has refused an entry. The user is not typing any more then, because
    // the service is only asked after a pause.
    showsError: computed(() => !!refusal.value || (isTouched.value && !!error.value)),
    isChecking,
    isEdited: computed(() => entry.value !== initialEntry.value),
    rules,
    markTouched: () => void (isTouched.value = true),
    recheck,
    acceptAsInitial() {
      initialEntry.value = entry.value
      isTouched.value = false
    },
    reset() {
      entry.value = initialEntry.value
      isTouched.value = false
    },
  }) as Field<T>
}

/** Removes the whitespace at both ends of a text, unless the field is verbatim. */
const trim = <T>(entry: T, { isVerbatim }: Rules<T>) =>
  typeof entry === 'string' && !isVerbatim ? (entry.trim() as typeof entry) : entry
