import { nextTick, type ShallowRef, watch } from 'vue'
import { currentScreen } from '../navigation/router'
import { Layers } from './layers'

/**
 * Moves the focus to the title of each new screen, for users of screen readers and keyboards. The
 * element that had the focus has disappeared with the previous screen.
 */
export function useTitleFocus(screens: Readonly<ShallowRef<HTMLElement | null>>) {
  watch(currentScreen, async (_, before) => {
    if (!before.name) return
    await nextTick()
    if (Layers().isCovered() || screens.value?.contains(document.activeElement)) return
    const titles = [...(screens.value?.querySelectorAll('h1') ?? [])]
    const title = titles.find(({ offsetParent }) => offsetParent)
    title?.setAttribute('tabindex', '-1')
    title?.focus({ preventScroll: true })
  })
}
