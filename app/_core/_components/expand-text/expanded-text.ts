import { getCurrentInstance, ref, type Ref } from 'vue'

const flags = new WeakMap<object, Ref<boolean>>()

/**
 * Returns whether a text is expanded. All texts in the same parent component share this ref, so that they
 * expand together.
 */
export function useExpandedText(): Ref<boolean> {
  const parent = getCurrentInstance()!.parent!
  const flag = flags.get(parent) ?? ref(false)
  flags.set(parent, flag)
  return flag
}
