import { reactive, ref, shallowRef } from 'vue'
import { useLifetime } from '../kernel/lifetime'

export interface Read<T> {
  answer: T | undefined
  hasFailed: boolean
  load(): Promise<void>
}

/** What a view reads when it opens, and again after a failure. A later failure keeps the answer. */
export function useRead<T>(ask: () => Promise<T>): Read<T> {
  const loads = useLifetime()
  const answer = shallowRef<T>()
  const hasFailed = ref(false)

  async function load() {
    const current = loads.renew()
    hasFailed.value = false
    const found = await ask().catch(() => undefined)
    if (current.isOver) return
    answer.value = found ?? answer.value
    hasFailed.value = found === undefined
  }
  void load()

  // A reactive record reads as the values of its refs, which the compiler cannot see for every T.
  return reactive({ answer, hasFailed, load }) as Read<T>
}
