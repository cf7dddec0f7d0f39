import type { RawParams } from '@uirouter/core'
import { computed, watch } from 'vue'
import { currentScreen, fillsSlot, router } from '@/_core/navigation/router'
import { getTabs, hasTabs, type Tab } from './main.tabs'

/** What stands around the screens of a hub: tabs at the bottom, a menu at each side. */
export function MainController() {
  const hasFramedContent = computed(() => hasTabs(currentScreen.value.name))
  const openTab = computed(() => getTabs().find(({ slot }) => fillsSlot(slot)))

  /** What the first tab showed last. */
  let place: { name: string; params?: RawParams } | undefined
  watch(
    currentScreen,
    (screen) => {
      if (hasFramedContent.value && fillsSlot('content')) place = screen
    },
    { immediate: true },
  )

  return {
    hasFramedContent,
    hasAuxiliarySideLeft: computed(() => fillsSlot('menuLeft')),
    hasAuxiliarySideRight: computed(() => fillsSlot('menuRight')),
    tabs: computed(getTabs),
    openTab,

    /** The first tab opens where it was left; a tap on the open one leads to its start. */
    open({ slot, state }: Tab) {
      const isReturn = slot === 'content' && openTab.value?.slot !== 'content'
      const { name, params } = (isReturn && place) || { name: state }
      void router.stateService.go(name, params)
    },
  }
}
