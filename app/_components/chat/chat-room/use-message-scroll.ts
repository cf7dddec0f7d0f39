import { nextTick, type ShallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/** In milliseconds. */
const scrollStep = 333
const scrollRest = 250

/**
 * The area counts from its end: its offset is 0 there, and below 0 above. So it opens at the last
 * message and stays there when it shrinks, and a page that comes in at the top moves nothing.
 */
export function useMessageScroll(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  onTop: () => void,
) {
  const ways = useLifetime()
  const rests = useLifetime()

  return {
    /** Step by step, since what is there may still grow. */
    async scrollToEnd() {
      const way = ways.renew()
      await pause(scrollStep)
      while (!way.isOver && area.value && area.value.scrollTop < -1) {
        area.value.scrollTo({ top: 0, behavior: 'smooth' })
        await pause(scrollStep)
      }
    },

    /**
     * Before messages come in. Those that stand below a reader would push up what they read, and not
     * every phone's browser sees to that.
     */
    async keepPlace() {
      const oldest = area.value?.querySelector('li')
      if (!oldest || area.value!.scrollTop > -1) return
      const { top } = oldest.getBoundingClientRect()
      await nextTick()
      if (oldest.isConnected) area.value!.scrollTop += oldest.getBoundingClientRect().top - top
    },

    /** The user scrolls for themselves. */
    stopScrolling: () => void ways.renew(),

    /** Once the area has come to rest. */
    async lookForTop() {
      const rest = rests.renew()
      await pause(scrollRest)
      if (rest.isOver || !area.value?.clientHeight) return
      const { scrollHeight, clientHeight, scrollTop } = area.value
      if (scrollHeight - clientHeight + scrollTop <= 1) onTop()
    },
  }
}
