import { ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** Milliseconds in which the screen that the user waits for is drawn. */
const longestWait = 1000

/**
 * Becomes true once there is time for what is large and out of sight; at once when it `isWanted`, and
 * stays so.
 */
export function useQuietMoment(isWanted: () => boolean) {
  const isThere = ref(false)
  const begin = () => (isThere.value = true)
  watch(isWanted, begin, { once: true })
  const timer = setTimeout(begin, longestWait)
  useLifetime().onEnd(() => clearTimeout(timer))
  return isThere
}
