import { reactive, ref, type Ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/**
 * The delay (ms) before a tap opens or closes the composer. The layout does not move until then, so that the
 * tap still reaches the button under the finger.
 */
const delay = 200

/** Opens and closes a composer. The composer stays open while the user chooses a file or a link. */
export function useOpenState(isOpen: Ref<boolean>) {
  const toggles = useLifetime()
  const isSelectionOpen = ref(false)
  const selections = useLifetime()
  let wasSelectingRecently = false

  // Remembers for a moment that a file or link chooser has just opened or closed, because the tap that closes
  // a chooser must not close the composer. Uses a timer instead of comparing times, because a slow phone may
  // handle that tap late.
  async function rememberSelection() {
    const selection = selections.renew()
    wasSelectingRecently = true
    await pause(delay)
    if (!selection.isOver) wasSelectingRecently = false
  }
  watch(isSelectionOpen, rememberSelection, { flush: 'sync' })

  function toggle(open: boolean) {
    toggles.renew()
    isOpen.value = open || isSelectionOpen.value
  }

  /**
   * Opens or closes the composer after the delay. `wantsOpen` is called at the end of the delay, and returns
   * whether to open the composer.
   */
  async function toggleAfterDelay(wantsOpen: () => boolean) {
    const pending = toggles.renew()
    // The tap that closes a file or link chooser is outside the composer, but must not close the composer.
    const wasSelecting = isSelectionOpen.value || wasSelectingRecently
    await pause(delay)
    if (!pending.isOver) toggle(wantsOpen() || wasSelecting)
  }

  return reactive({ isOpen, isSelectionOpen, toggle, toggleAfterDelay })
}
