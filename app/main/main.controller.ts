import { computed, watch } from 'vue'
import { currentScreen, fillsSlot, router } from '@/_core/navigation/router'
import { getTabs, hasTabs, type Tab } from './main.tabs'

/** What stands around the screens of a hub: tabs at the bottom, a menu at each side. */
export function MainController() {
  const hasFramedContent = computed(() => hasTabs(currentScreen.value.name))
  const openTab = computed(() => getTabs().find(({ slot }) => fillsSlot(slot)))

  let lastLanding = currentScreen.value
  watch(
    currentScreen,
    (screen) => {
      if (hasFramedContent.value && fillsSlot('content')) lastLanding = screen
    },
    { immediate: true },
  )

  return {
    hasFramedContent,
    hasAuxiliarySideLeft: computed(() => fillsSlot('menuLeft')),
    hasAuxiliarySideRight: computed(() => fillsSlot('menuRight')),
    tabs: computed(getTabs),
    openTab,

    /** The first tab shows again what it showed last; a tap on the open one leads to its start. */
    open(tab: Tab) {
      const isReturn = tab.slot === 'content' && openTab.value?.slot !== 'content'
      const { name, params } = isReturn ? lastLanding : { name: tab.state, params: {} }
      void router.stateService.go(name, params)
    },
  }
}
