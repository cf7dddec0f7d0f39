import { reactive, ref, shallowRef } from 'vue'
import { useLifetime } from '../kernel/lifetime'

export interface Read<T> {
  answer: T | undefined
  hasFailed: boolean
  load(): Promise<void>
}

/**
 * Loads data when a view opens. `load` loads it again, for example after a failure. If that fails, the
 * previous response is kept.
 */
export function useAsyncData<T>(ask: () => Promise<T>): Read<T> {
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

  // `reactive` unwraps the refs, but TypeScript cannot infer that for every T.
  return reactive({ answer, hasFailed, load }) as Read<T>
}
