import { computed, reactive } from 'vue'
import { currentScreen } from '@/_core/navigation/router'
import { networkName } from '@/_core/network/network-name'
import { useActiveNetworkList } from './active-network-list'
import { useFeedFlags } from './feed-flags'
import { useListTitle } from './list-title'

export function NetworkHomeCustomFeedController() {
  const customFeedId: string = currentScreen.value.params.customFeedId
  // Return undefined if the network lacks this custom feed or the user may not read it. The list then stays
  // empty.
  const { network, list } = useActiveNetworkList((network, paging) =>
    network.getCustomFeed(customFeedId) && network.isReadable(customFeedId)
      ? network.loadRoleThreads(customFeedId, paging)
      : undefined,
  )
  const customFeed = computed(() => network.value?.getCustomFeed(customFeedId))
  useListTitle(() => [networkName(network.value), customFeed.value?.label])

  return reactive({
    network,
    list,
    customFeedId,
    customFeed,
    ...useFeedFlags(network, customFeedId),
  })
}
