import { ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'

/** How long to delay the rendering of hidden content, in ms. The visible screen is rendered first. */
const maxDelay = 1000

/**
 * Delays the rendering of something large that is still hidden, such as a side panel. Returns a ref that
 * becomes true after a second, or as soon as `isWanted` returns true, and then stays true.
 */
export function useDelayedRender(isWanted: () => boolean) {
  const isRendered = ref(false)
  const render = () => (isRendered.value = true)
  watch(isWanted, render, { once: true })
  const timer = setTimeout(render, maxDelay)
  useLifetime().onEnd(() => clearTimeout(timer))
  return isRendered
}
