import { ref, watch, type Ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'

/** "check": the service refuses the entry; "unchecked": it does not answer. */
export type Refusal = 'check' | 'unchecked'

/** Asks a service about every new entry that is worth it. Only the newest question counts. */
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

  // At once: between a keystroke and its question nothing may be submitted.
  watch(entry, () => void check(debounce), { flush: 'sync' })
  void check(0)

  return { isChecking, refusal, recheck: () => void check(0) }
}
