import type { RawParams } from '@uirouter/core'
import { computed, reactive, ref, watch } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { currentScreen, router } from '@/_core/navigation/router'
import { networkName } from '@/_core/network/network-name'
import { NetworkService } from '@/_core/network/network-service'
import { useListTitle } from './list-title'
import { useShownList } from './shown-list'

interface Question {
  hashtag: string
  q: string
}

const questionOf = ({ hashtag, q }: RawParams): Question => ({ hashtag: hashtag ?? '', q: q ?? '' })
const isSame = (one: Question, other: Question) =>
  one.hashtag === other.hashtag && one.q === other.q

export function NetworkSearchController() {
  const roleId: string | undefined = currentScreen.value.params.customFeedId
  /**
   * The search of which the results are on screen. Further pages of results also use it, even if the user has
   * typed something else since.
   */
  const asked = ref(questionOf(currentScreen.value.params))
  const hashtag = ref(asked.value.hashtag)
  const q = ref(asked.value.q)
  const isNetworkListOpen = ref(false)

  const { network, list } = useShownList((network, paging) =>
    network.search({ ...asked.value, roleId, ...paging }),
  )
  const customFeed = computed(() => network.value?.getCustomFeed(roleId))
  const title = computed(() => customFeed.value?.label || networkName(network.value))
  useListTitle(() => [title.value, translate('SOCIALNETWORK.FEED.SEARCH', { q: asked.value.q })])

  function refresh() {
    const question = { hashtag: hashtag.value, q: q.value }
    if (!isSame(question, asked.value)) {
      // If the new search fails, the results of the old one must not stay on screen.
      list.items = []
      asked.value = question
      // Store the query in the URL, so that Back from a result restores it.
      void router.stateService.go('app.network.search', question, { location: 'replace' })
    }
    return list.refresh()
  }

  // Search again when the URL changes. This happens when the user taps a hashtag in a result.
  watch(currentScreen, ({ name, params }) => {
    const question = questionOf(params)
    if (name !== 'app.network.search' || isSame(question, asked.value)) return
    hashtag.value = question.hashtag
    q.value = question.q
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
    toggleNetworkList: (forceClose = false) =>
      (isNetworkListOpen.value = !forceClose && !isNetworkListOpen.value),
    createEntry: () =>
      router.stateService.go('app.network.entries.create', {
        networkId: network.value?.instanceId,
      }),
  })
}
