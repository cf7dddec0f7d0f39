import { ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** How long to delay the rendering of hidden content, in ms. The visible screen is rendered first. */
const longestWait = 1000

/**
 * Delays the rendering of something large that is still hidden, such as a side panel. Returns a ref that
 * becomes true after a second, or as soon as `isWanted` returns true, and then stays true.
 */
export function useQuietMoment(isWanted: () => boolean) {
  const isThere = ref(false)
  const begin = () => (isThere.value = true)
  watch(isWanted, begin, { once: true })
  const timer = setTimeout(begin, longestWait)
  useLifetime().onEnd(() => clearTimeout(timer))
  return isThere
}
