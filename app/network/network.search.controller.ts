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
  /** The address says what is found: all pages answer it, whatever is typed meanwhile. */
  const asked: { hashtag: string; q: string } = { hashtag: params.hashtag ?? '', q: params.q ?? '' }
  const hashtag = ref(asked.hashtag)
  const q = ref(asked.q)
  const isNetworkListOpen = ref(false)

  const { network, list } = useShownList((network, paging) =>
    network.search({ ...asked, roleId, ...paging }),
  )
  const customFeed = computed(() => network.value?.getCustomFeed(roleId))
  const title = computed(() => customFeed.value?.label || networkName(network.value))
  useListTitle(() => [title.value, translate('SOCIALNETWORK.FEED.SEARCH', { q: asked.q })])

  async function refresh() {
    if (asked.hashtag === hashtag.value && asked.q === q.value) return list.refresh()
    const question = { ...params, hashtag: hashtag.value || undefined, q: q.value || undefined }
    void router.stateService.go('app.network.search', question, { location: 'replace' })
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
