import { reactive, ref, shallowRef } from 'vue'
import { reportUnexpected } from '../http/report-unexpected'
import { useLifetime } from '../kernel/lifetime'

export interface AsyncData<T> {
  data: T | undefined
  hasFailed: boolean
  load(): Promise<void>
}

/**
 * Loads data when a view opens. `load` loads it again, for example after a failure. If that fails, the
 * previous response is kept.
 */
export function useAsyncData<T>(ask: () => Promise<T>): AsyncData<T> {
  const loads = useLifetime()
  const data = shallowRef<T>()
  const hasFailed = ref(false)

  async function load() {
    const current = loads.renew()
    hasFailed.value = false
    const found = await ask().catch(reportUnexpected)
    if (current.isOver) return
    data.value = found ?? data.value
    hasFailed.value = found === undefined
  }
  void load()

  // `reactive` unwraps the refs, but TypeScript cannot infer that for every T.
  return reactive({ data, hasFailed, load }) as AsyncData<T>
}
