import type { RawParams } from '@uirouter/core'
import { computed, watch } from 'vue'
import { scope } from '@/_core/kernel/scope'
import '@/_core/navigation/navigation-record'
import { currentScreen, fillsSlot, router } from '@/_core/navigation/router'
import { sessionService } from '@/_core/session/session-lifetime'
import { getTabs, hasTabs, type Tab } from './main.tabs'

/**
 * The last screen of the first tab. Stored here because the frame is rebuilt when the user taps another tab.
 */
const FirstTab = sessionService('FirstTab', () => ({
  lastScreen: undefined as { name: string; params?: RawParams } | undefined,
}))

/** The frame around the screens of a hub: tabs at the bottom and a menu at each side. */
export function MainController() {
  const tabs = computed(getTabs)
  const openTab = computed(() => tabs.value.find(({ slot }) => fillsSlot(slot)))
  const unlessNavigating = (condition: () => boolean) =>
    computed(() => !scope.state.changing && condition())

  watch(
    currentScreen,
    (screen) => {
      if (hasTabs(screen.name) && fillsSlot('content')) FirstTab().lastScreen = screen
    },
    { immediate: true },
  )

  return {
    /**
     * Whether there is a tab bar. This does not change during a navigation, so that the content does not
     * jump.
     */
    hasTabBar: computed(() => hasTabs(currentScreen.value.name) && tabs.value.length > 1),
    hasFramedContent: unlessNavigating(() => hasTabs(currentScreen.value.name)),
    hasAuxiliarySideLeft: unlessNavigating(() => fillsSlot('menuLeft')),
    hasAuxiliarySideRight: unlessNavigating(() => fillsSlot('menuRight')),
    tabs,
    openTab,

    /**
     * Opens a tab. The first tab returns to its last screen, or if it is open already, to its start screen.
     * The other tabs always open their start screen.
     */
    open({ slot, state }: Tab) {
      const isFirst = slot === 'content'
      const isReturn = isFirst && openTab.value?.slot !== 'content'
      const { name, params } = (isReturn && FirstTab().lastScreen) || { name: state }
      void router.stateService.go(name, params, { reload: !isFirst })
    },
  }
}
