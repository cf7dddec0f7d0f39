import { reactive, ref } from 'vue'
import { currentScreen, router } from '@/_core/navigation/router'

/** A search field above a feed. It searches in the network and the feed that are on screen. */
export function NetworkHomeController() {
  const q = ref('')

  function search() {
    const { networkId, customFeedId } = currentScreen.value.params
    void router.stateService.go('app.network.search', { networkId, customFeedId, q: q.value })
  }

  return reactive({ q, search })
}
