import { getCurrentInstance, ref, type Ref } from 'vue'

const flags = new WeakMap<object, Ref<boolean>>()

/** One flag for all texts that stand in the same component: they open and close together. */
export function useExpandedText(): Ref<boolean> {
  const place = getCurrentInstance()!.parent!
  const flag = flags.get(place) ?? ref(false)
  flags.set(place, flag)
  return flag
}
