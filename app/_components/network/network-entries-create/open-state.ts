import { reactive, ref, type Ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/** In milliseconds: what was tapped does its work before the page moves. */
const delay = 200

/** Opens and closes a composer. While the user chooses a file or a link, it stays open. */
export function useOpenState(isOpen: Ref<boolean>) {
  const toggles = useLifetime()
  const isSelectionOpen = ref(false)
  let choseAt = -Infinity
  watch(isSelectionOpen, () => (choseAt = performance.now()), { flush: 'sync' })

  function toggle(open: boolean) {
    toggles.renew()
    isOpen.value = open || isSelectionOpen.value
  }

  /** `wantsOpen` is asked when the time has come. */
  async function toggleSoon(wantsOpen: () => boolean) {
    const pending = toggles.renew()
    // The tap that has closed a chooser was beside the composer, too.
    const wasChoosing = isSelectionOpen.value || performance.now() - choseAt < delay
    await pause(delay)
    if (!pending.isOver) toggle(wantsOpen() || wasChoosing)
  }

  return reactive({ isOpen, isSelectionOpen, toggle, toggleSoon })
}
