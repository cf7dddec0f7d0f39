import { nextTick, type ShallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/** In milliseconds: the pause between two scroll steps, and the time after which scrolling has ended. */
const scrollStep = 333
const scrollRest = 250

/**
 * Scrolls the area of the messages. The area is reversed: `scrollTop` is 0 at its end, and negative above.
 * So it opens at the last message, stays there when it shrinks, and older messages on top move nothing.
 */
export function useMessageScroll(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  onTop: () => void,
) {
  const ways = useLifetime()
  const rests = useLifetime()

  return {
    /** Scrolls to the newest message, in several steps because pictures may still load and need more room. */
    async scrollToEnd() {
      const way = ways.renew()
      await pause(scrollStep)
      while (!way.isOver && area.value && area.value.scrollTop < -1) {
        area.value.scrollTo({ top: 0, behavior: 'smooth' })
        await pause(scrollStep)
      }
    },

    /**
     * Keeps the messages in place that the user is reading, while new ones are added below. Not every
     * browser does so itself. Must be called before the new messages are rendered.
     */
    async keepPlace() {
      const oldest = area.value?.querySelector('li')
      if (!oldest || area.value!.scrollTop > -1) return
      const { top } = oldest.getBoundingClientRect()
      await nextTick()
      if (oldest.isConnected) area.value!.scrollTop += oldest.getBoundingClientRect().top - top
    },

    /** Stops `scrollToEnd`, because the user has started to scroll. */
    stopScrolling: () => void ways.renew(),

    /** Waits until the scrolling has ended, and calls `onTop` if the area is at its top. */
    async lookForTop() {
      const rest = rests.renew()
      await pause(scrollRest)
      if (rest.isOver || !area.value?.clientHeight) return
      const { scrollHeight, clientHeight, scrollTop } = area.value
      if (scrollHeight - clientHeight + scrollTop <= 1) onTop()
    },
  }
}
