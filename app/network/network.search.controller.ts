import type { RawParams } from '@uirouter/core'
import { computed, reactive, ref, watch } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { currentScreen, router } from '@/_core/navigation/router'
import { networkName } from '@/_core/network/network-name'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import { useActiveNetworkList } from './active-network-list'
import { useListTitle } from './list-title'

interface Query {
  hashtag: string
  q: string
}

const queryOf = ({ hashtag, q }: RawParams): Query => ({ hashtag: hashtag ?? '', q: q ?? '' })
const isSameQuery = (one: Query, other: Query) => one.hashtag === other.hashtag && one.q === other.q

export function NetworkSearchController() {
  const customFeedId: string | undefined = currentScreen.value.params.customFeedId
  /**
   * The search of which the results are on screen. Further pages of results also use it, even if the user has
   * typed something else since.
   */
  const currentQuery = ref(queryOf(currentScreen.value.params))
  const hashtag = ref(currentQuery.value.hashtag)
  const q = ref(currentQuery.value.q)
  const isNetworkListOpen = ref(false)

  const { network, list } = useActiveNetworkList((network, paging) => {
    // The user may have chosen another network since they left the custom feed. Search in all of that one.
    const roleId = network.getCustomFeed(customFeedId)?.externalId
    return network.search({ ...currentQuery.value, roleId, ...paging })
  })
  const customFeed = computed(() => network.value?.getCustomFeed(customFeedId))
  const title = computed(() => customFeed.value?.label || networkName(network.value))
  useListTitle(() => [
    title.value,
    translate('SOCIALNETWORK.FEED.SEARCH', { q: currentQuery.value.q }),
  ])

  function refresh() {
    const query = { hashtag: hashtag.value, q: q.value }
    if (!isSameQuery(query, currentQuery.value)) {
      // If the new search fails, the results of the old one must not stay on screen.
      list.items = []
      currentQuery.value = query
      // Store the query in the URL, so that Back from a result restores it.
      void router.stateService.go('app.network.search', query, { location: 'replace' })
    }
    return list.refresh()
  }

  // Search again when the URL changes. This happens when the user taps a hashtag in a result.
  watch(currentScreen, ({ name, params }) => {
    const query = queryOf(params)
    if (name !== 'app.network.search' || isSameQuery(query, currentQuery.value)) return
    hashtag.value = query.hashtag
    q.value = query.q
    void refresh()
  })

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
    /** Searches in another network, also for a text that the user has only typed so far. */
    searchIn(chosen?: SocialNetwork) {
      if (chosen) {
        NetworkService().setActive(chosen)
        const search = { customFeedId: null, hashtag: hashtag.value, q: q.value }
        const options = { location: 'replace', reload: 'app.network.search' } as const
        void router.stateService.go('app.network.search', search, options)
      }
      return true
    },
    toggleNetworkList: (forceClose = false) =>
      (isNetworkListOpen.value = !forceClose && !isNetworkListOpen.value),
    createEntry: () =>
      router.stateService.go('app.network.entries.create', {
        networkId: network.value?.instanceId,
      }),
  })
}
