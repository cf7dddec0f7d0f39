import { computed, reactive, ref } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { currentScreen, router } from '@/_core/navigation/router'
import { networkName } from '@/_core/network/network-name'
import { NetworkService } from '@/_core/network/network-service'
import { useListTitle } from './list-title'
import { useShownList } from './shown-list'

export function NetworkSearchController() {
  const { params } = currentScreen.value
  const roleId: string | undefined = params.customFeedId
  const hashtag = ref<string>(params.hashtag ?? '')
  const q = ref<string>(params.q ?? '')
  /** All pages of a list answer one question, whatever is typed meanwhile. */
  const asked = ref({ hashtag: hashtag.value, q: q.value })
  const isNetworkListOpen = ref(false)

  const { network, list } = useShownList((network, paging) =>
    network.search({ ...asked.value, roleId, ...paging }),
  )
  const customFeed = computed(() => network.value?.getCustomFeed(roleId))
  const title = computed(() => customFeed.value?.label || networkName(network.value))
  useListTitle(() => [title.value, translate('SOCIALNETWORK.FEED.SEARCH', { q: asked.value.q })])

  function refresh() {
    // Should the search fail, the answers to the last question would pass for its own.
    if (asked.value.hashtag !== hashtag.value || asked.value.q !== q.value) list.items = []
    asked.value = { hashtag: hashtag.value, q: q.value }
    return list.refresh()
  }

  return reactive({
    network,
    customFeed,
    title,
    list,
    hashtag,
    q,
    isNetworkListOpen,
    hasMultipleNetworks: computed(() => NetworkService().hasMultipleNetworks()),
    refresh,
    removeHashtag() {
      hashtag.value = ''
      void refresh()
    },
    toggleNetworkList: (forceClose = false) =>
      (isNetworkListOpen.value = !forceClose && !isNetworkListOpen.value),
    createEntry: () =>
      router.stateService.go('app.network.entries.create', {
        networkId: network.value?.instanceId,
      }),
  })
}
