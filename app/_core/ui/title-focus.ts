import { nextTick, type ShallowRef, watch } from 'vue'
import { currentScreen } from '../navigation/router'
import { Layers } from './layers'

/**
 * What was tapped has gone with its screen: who listens to the screen, or goes through it by keyboard,
 * begins the new one at its title.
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
