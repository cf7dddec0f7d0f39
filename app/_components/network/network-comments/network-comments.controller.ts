import { computed, reactive } from 'vue'
import {
  APP_NETWORK_ENTRIES,
  APP_NETWORK_ENTRIES_COMMENTS,
  listenToEntry,
} from '@/_core/data/social/entry-events'
import { SocialInstancesThreadsComments } from '@/_core/data/social/entry-models'
import type { NetworkEntry } from '@/_core/data/social/types'
import { NetworkService } from '@/_core/network/network-service'
import { usePagedList } from '@/_core/paged-list/paged-list'

export function NetworkCommentsDirectiveController(entry: () => NetworkEntry) {
  function read(page: number) {
    const { instancesId, token: instancesThreadsToken } = entry()
    return SocialInstancesThreadsComments.query({
      instancesId,
      instancesThreadsToken,
      page,
      limit: 3,
    })
  }
  const list = usePagedList(read, ({ token }) => token)
  if (entry().totalOfComments) void list.loadMore()
  for (const { events } of [APP_NETWORK_ENTRIES, APP_NETWORK_ENTRIES_COMMENTS]) {
    listenToEntry(events, () => entry().token, list.refresh)
  }

  /** The network of the entry, which need not be the active network. */
  const network = computed(() => NetworkService().getNetworkById(entry().instancesId))
  /** Returns the id of the custom feed that contains the entry, or undefined if it is in the global feed. */
  const customFeedId = () => {
    const { token, writePolicy = 'SPECIFIC_FEED' } = entry().role ?? {}
    return writePolicy === 'SPECIFIC_FEED' ? token : undefined
  }
  const isWritable = computed(() => Boolean(network.value?.isWritable(customFeedId())))

  /**
   * Whether the user is not allowed to comment. A user without a role can't write entries in a custom feed,
   * but may comment on the entries there.
   */
  const readOnly = computed(() => {
    const permission = network.value?.myPermission
    return !isWritable.value && (!permission || Boolean(permission.role || permission.readOnly))
  })

  return reactive({ list, isWritable, readOnly })
}
