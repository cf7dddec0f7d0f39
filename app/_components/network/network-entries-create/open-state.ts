import { reactive, ref, type Ref, watch } from 'vue'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

/** In milliseconds: what was tapped does its work before the page moves. */
const delay = 200

/** Opens and closes a composer. While the user chooses a file or a link, it stays open. */
export function useOpenState(isOpen: Ref<boolean>) {
  const toggles = useLifetime()
  const isSelectionOpen = ref(false)
  const choices = useLifetime()
  let hasJustChosen = false

  // By a timer and not by the clock: a slow phone draws for long between a tap and what follows it.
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

  /** `wantsOpen` is asked when the time has come. */
  async function toggleSoon(wantsOpen: () => boolean) {
    const pending = toggles.renew()
    // The tap that has closed a chooser was beside the composer, too.
    const wasChoosing = isSelectionOpen.value || hasJustChosen
    await pause(delay)
    if (!pending.isOver) toggle(wantsOpen() || wasChoosing)
  }

  return reactive({ isOpen, isSelectionOpen, toggle, toggleSoon })
}
