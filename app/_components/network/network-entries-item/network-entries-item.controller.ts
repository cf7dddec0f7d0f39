import { computed, reactive } from 'vue'
import { APP_NETWORK_ENTRIES_COMMENTS, listenToEntry } from '@/_core/data/social/entry-events'
import { SocialInstancesThreads } from '@/_core/data/social/entry-models'
import type { NetworkEntry } from '@/_core/data/social/types'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { router } from '@/_core/navigation/router'
import { NetworkService } from '@/_core/network/network-service'
import { entryScreen } from './entry-screen'

export interface CardInputs {
  item: NetworkEntry
  /** Whether the entry is shown on a screen of its own, with its whole text and its comments. */
  isSingle?: boolean
  /** Whether the entry is shown within a repost of it, and so without menu, buttons and comments. */
  isRepost?: boolean
  /** Whether to show the whole text in a list of entries, too, where long texts are otherwise cut off. */
  isWhole?: boolean
  /** Whether to offer a comment field. By default, only if the user may write in the entry's network. */
  hasCreateComments?: boolean
  /**
   * `hasComments` and `pending` have no effect. They are declared because a hub's page may still pass them.
   */
  hasComments?: boolean
  pending?: boolean
}

export function NetworkEntriesItemDirectiveController(inputs: CardInputs) {
  const reads = useLifetime()
  const isSingle = computed(() => Boolean(inputs.isSingle) && !inputs.isRepost)

  const mayWrite = () =>
    NetworkService()
      .getWritableNetworks()
      .some(({ instanceId }) => isSameId(instanceId, inputs.item.instancesId))

  async function refreshCounters() {
    const read = reads.renew()
    const { item } = inputs
    const keys = { instancesId: item.instancesId, instancesThreadsToken: item.token }
    const fresh = await SocialInstancesThreads.get(keys).catch(reportUnexpected)
    if (!fresh || read.isOver) return
    const { reaction, commented, reposted, totalOfReactions, totalOfComments, totalOfReposts } =
      fresh
    Object.assign(item, { reaction, commented, reposted })
    Object.assign(item, { totalOfReactions, totalOfComments, totalOfReposts })
  }
  if (!inputs.isRepost) {
    listenToEntry(APP_NETWORK_ENTRIES_COMMENTS.events, () => inputs.item.token, refreshCounters)
  }

  return reactive({
    isSingle,
    hasCreateComments: computed(() => !inputs.isRepost && (inputs.hasCreateComments ?? mayWrite())),

    cardClasses: computed(() => {
      const { status, hasAdvertising, hasHighlight, role } = inputs.item
      return {
        'is-publishing': status === 'PUBLISHING',
        'has-advertising': hasAdvertising,
        'has-highlight': hasHighlight,
        'has-sponsor': role?.writePolicy === 'SPECIFIC_FEED',
        'is-repost': inputs.isRepost,
        'is-single': isSingle.value,
      }
    }),

    /** Opens the entry when the user taps its card, but not when they tap a link or button in it. */
    open({ target }: MouseEvent) {
      const isForControl = (target as Element).closest('a[href], button')
      if (isForControl || isSingle.value || inputs.item.status === 'DELETED') return
      const { to, params } = entryScreen(inputs.item)
      void router.stateService.go(to, params)
    },
  })
}
