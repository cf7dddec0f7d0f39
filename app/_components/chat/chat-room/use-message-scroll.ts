import { nextTick, type ShallowRef } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/**
 * The pause between two steps of scrolling to the newest message, and the time without movement after which
 * scrolling has ended, in milliseconds.
 */
const scrollInterval = 333
const scrollEndDelay = 250

/**
 * Scrolls the list of messages. The list is laid out in reverse: `scrollTop` is 0 at the newest message, and
 * negative above it. So the list opens at the newest message and stays there when it shrinks, and older
 * messages that are added on top don't move the others.
 */
export function useMessageScroll(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  onTop: () => void,
) {
  const scrollRuns = useLifetime()
  const scrollPauses = useLifetime()

  return {
    /** Scrolls to the newest message, in several steps because pictures may still load and need more room. */
    async scrollToEnd() {
      const run = scrollRuns.renew()
      await pause(scrollInterval)
      while (!run.isOver && area.value && area.value.scrollTop < -1) {
        area.value.scrollTo({ top: 0, behavior: 'smooth' })
        await pause(scrollInterval)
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
    stopScrolling: () => void scrollRuns.renew(),

    /** Waits until the user has stopped scrolling, and calls `onTop` if the oldest message is reached. */
    async loadOlderAtTop() {
      const scrollPause = scrollPauses.renew()
      await pause(scrollEndDelay)
      if (scrollPause.isOver || !area.value?.clientHeight) return
      const { scrollHeight, clientHeight, scrollTop } = area.value
      if (scrollHeight - clientHeight + scrollTop <= 1) onTop()
    },
  }
}
