import { ref, watch, type Ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'

/**
 * Why an entry is not accepted. "check": the service refuses it. "unchecked": the request to check it
 * failed.
 */
export type Refusal = 'check' | 'unchecked'

/**
 * Lets a service check each new entry of a field, unless `shouldCheck` returns false. Ignores responses
 * for older entries.
 */
export function useServiceCheck<T>(
  entry: Readonly<Ref<T>>,
  shouldCheck: () => boolean,
  requestCheck: (entry: T) => Promise<boolean>,
  debounce = 0,
) {
  const isChecking = ref(false)
  const refusal = ref<Refusal>()
  const checks = useLifetime()

  async function check(delay: number) {
    const current = checks.renew()
    refusal.value = undefined
    isChecking.value = shouldCheck()
    if (!isChecking.value) return

    await pause(delay)
    if (current.isOver) return
    const result = await requestCheck(entry.value).then(
      (isAccepted) => (isAccepted ? undefined : 'check'),
      () => 'unchecked' as const,
    )
    if (current.isOver) return
    refusal.value = result
    isChecking.value = false
  }

  // Start the check synchronously, so that the form cannot be submitted between a keystroke and the
  // check.
  watch(entry, () => void check(debounce), { flush: 'sync' })
  void check(0)

  return { isChecking, refusal, recheck: () => void check(0) }
}
