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
  const choices = useLifetime()
  let hasJustChosen = false

  // Remembers for a moment that a file or link chooser has just opened or closed. Uses a timer and does not
  // compare times, because a slow phone may handle the tap late.
  async function noteChoice() {
    const choice = choices.renew()
    hasJustChosen = true
    await pause(delay)
    if (!choice.isOver) hasJustChosen = false
  }
  watch(isSelectionOpen, noteChoice, { flush: 'sync' })

  function toggle(open: boolean) {
    toggles.renew()
    isOpen.value = open || isSelectionOpen.value
  }

  /**
   * Opens or closes the composer after the delay. `wantsOpen` is called at the end of the delay, and returns
   * whether to open the composer.
   */
  async function toggleSoon(wantsOpen: () => boolean) {
    const pending = toggles.renew()
    // The tap that closes a file or link chooser is outside the composer, but must not close the composer.
    const wasChoosing = isSelectionOpen.value || hasJustChosen
    await pause(delay)
    if (!pending.isOver) toggle(wantsOpen() || wasChoosing)
  }

  return reactive({ isOpen, isSelectionOpen, toggle, toggleSoon })
}
