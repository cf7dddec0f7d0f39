import { ref, watch, type Ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'

/** "check": the service refuses the entry. "unchecked": the request failed. */
export type Refusal = 'check' | 'unchecked'

/** Lets a service check each new entry if `isWorthAsking()`. Ignores responses for older entries. */
export function useServiceCheck<T>(
  entry: Readonly<Ref<T>>,
  isWorthAsking: () => boolean,
  ask: (entry: T) => Promise<boolean>,
  debounce = 0,
) {
  const isChecking = ref(false)
  const refusal = ref<Refusal>()
  const questions = useLifetime()

  async function check(delay: number) {
    const question = questions.renew()
    refusal.value = undefined
    isChecking.value = isWorthAsking()
    if (!isChecking.value) return

    await pause(delay)
    if (question.isOver) return
    const answer = await ask(entry.value).then(
      (isAccepted) => (isAccepted ? undefined : 'check'),
      () => 'unchecked' as const,
    )
    if (question.isOver) return
    refusal.value = answer
    isChecking.value = false
  }

  // Run synchronously, so that nothing can be submitted between a keystroke and the start of its check.
  watch(entry, () => void check(debounce), { flush: 'sync' })
  void check(0)

  return { isChecking, refusal, recheck: () => void check(0) }
}
