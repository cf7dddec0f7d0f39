import { ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** In milliseconds. The screen that the user waits for is rendered in this time. */
const longestWait = 1000

/**
 * Returns a ref that becomes true when there is time to render something large and hidden, or at once when
 * `isWanted` returns true. It stays true.
 */
export function useQuietMoment(isWanted: () => boolean) {
  const isThere = ref(false)
  const begin = () => (isThere.value = true)
  watch(isWanted, begin, { once: true })
  const timer = setTimeout(begin, longestWait)
  useLifetime().onEnd(() => clearTimeout(timer))
  return isThere
}
