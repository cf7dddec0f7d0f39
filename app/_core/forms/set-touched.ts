import { watch } from 'vue'
import type { Field } from './field'

/** For a field that is filled by other means than typing: with an entry, it counts as touched. */
export const setTouched = <T>(field: Field<T>) =>
  watch(
    () => field.entry,
    (entry) => entry && field.leave(),
    { immediate: true },
  )
