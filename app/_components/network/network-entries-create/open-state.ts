import { reactive, ref, type Ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/**
 * The delay (ms) before a tap opens or closes the composer, so that the tap is handled before things move.
 */
const delay = 200

/** Opens and closes a composer. The composer stays open while the user chooses a file or a link. */
export function useOpenState(isOpen: Ref<boolean>) {
  const toggles = useLifetime()
  const isSelectionOpen = ref(false)
  const choices = useLifetime()
  let hasJustChosen = false

  // Use a timer and don't compare times: a slow phone may be busy rendering between a tap and its events.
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

  /** Opens or closes the composer after the delay. `wantsOpen` decides which, and is called only then. */
  async function toggleSoon(wantsOpen: () => boolean) {
    const pending = toggles.renew()
    // The tap that closes a file or link chooser is outside the composer, but must not close it.
    const wasChoosing = isSelectionOpen.value || hasJustChosen
    await pause(delay)
    if (!pending.isOver) toggle(wantsOpen() || wasChoosing)
  }

  return reactive({ isOpen, isSelectionOpen, toggle, toggleSoon })
}
