import type { RawParams } from '@uirouter/core'
import { computed, watch } from 'vue'
import { scope } from '@/_core/kernel/scope'
import '@/_core/navigation/navigation-record'
import { currentScreen, fillsSlot, router } from '@/_core/navigation/router'
import { userService } from '@/_core/session/session-lifetime'
import { getTabs, hasTabs, type Tab } from './main.tabs'

/** What the first tab showed last. It outlives the frame, which a tap on another tab builds anew. */
const FirstTab = userService('FirstTab', () => ({
  place: undefined as { name: string; params?: RawParams } | undefined,
}))

/** What stands around the screens of a hub: tabs at the bottom, a menu at each side. */
export function MainController() {
  const tabs = computed(getTabs)
  const openTab = computed(() => tabs.value.find(({ slot }) => fillsSlot(slot)))
  const whileScreenStands = (holds: () => boolean) =>
    computed(() => !scope.state.changing && holds())

  watch(
    currentScreen,
    (screen) => {
      if (hasTabs(screen.name) && fillsSlot('content')) FirstTab().place = screen
    },
    { immediate: true },
  )

  return {
    /** It has its room also during a change of screens. */
    hasTabBar: computed(() => hasTabs(currentScreen.value.name) && tabs.value.length > 1),
    hasFramedContent: whileScreenStands(() => hasTabs(currentScreen.value.name)),
    hasAuxiliarySideLeft: whileScreenStands(() => fillsSlot('menuLeft')),
    hasAuxiliarySideRight: whileScreenStands(() => fillsSlot('menuRight')),
    tabs,
    openTab,

    /** The first tab opens where it was left, or at its start when it is open; the others begin anew. */
    open({ slot, state }: Tab) {
      const isFirst = slot === 'content'
      const isReturn = isFirst && openTab.value?.slot !== 'content'
      const { name, params } = (isReturn && FirstTab().place) || { name: state }
      void router.stateService.go(name, params, { reload: !isFirst })
    },
  }
}
