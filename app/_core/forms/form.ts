import { computed, reactive, ref } from 'vue'
import type { Field } from './field'

type Fields = Record<string, Field<unknown>>
type Entries<F extends Fields> = { [Name in keyof F]: F[Name]['entry'] }

export interface Form {
  /** Whether every field is valid and nothing is being sent. */
  readonly canSubmit: boolean
  readonly isSubmitting: boolean
  submit(): Promise<void>
  reset(): void
}

/**
 * Combines fields into a form. Sends valid entries only, ignores a second submit while one is running,
 * and keeps the entries if sending fails:
 *
 *     const username = useField('', { required: true, pattern: EMAIL_PATTERN })
 *     const password = useField('', { required: true, isVerbatim: true })
 *     const form = useForm({ username, password }, (entries) => logIn(entries))
 */
export function useForm<F extends Fields>(
  fields: F,
  send: (entries: Entries<F>) => Promise<unknown>,
): Form {
  const all = Object.values(fields)
  const isSubmitting = ref(false)
  const isAccepted = () => all.every((field) => !field.error && !field.isChecking)

  async function submit() {
    if (isSubmitting.value) return
    for (const field of all) field.markTouched()
    if (!isAccepted()) return

    isSubmitting.value = true
    try {
      const entries = Object.entries(fields).map(([name, field]) => [name, field.value])
      await send(Object.fromEntries(entries))
      for (const field of all) field.acceptAsInitial()
    } finally {
      isSubmitting.value = false
    }
  }

  return reactive({
    isSubmitting,
    canSubmit: computed(() => !isSubmitting.value && isAccepted()),
    submit,
    reset: () => all.forEach((field) => field.reset()),
  })
}
