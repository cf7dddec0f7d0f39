import { computed, type ShallowRef } from 'vue'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'

/**
 * Returns whether the user may read and write in a custom feed of a network or, without an id, in its global
 * feed. The results are reactive and change with the user's permission.
 */
export function useFeedFlags(
  network: ShallowRef<SocialNetwork | undefined>,
  customFeedId?: string,
) {
  const isWritable = computed(() => Boolean(network.value?.isWritable(customFeedId)))
  const hasParticipantCustomRole = computed(() =>
    Boolean(network.value?.hasParticipantCustomRole()),
  )
  /** A user without a role can't write entries in a custom feed, but may comment on them. */
  const isGuest = () => Boolean(customFeedId && network.value) && !hasParticipantCustomRole.value

  return {
    isReadable: computed(() => !customFeedId || Boolean(network.value?.isReadable(customFeedId))),
    isWritable,
    isReadOnly: computed(() => !isWritable.value && !isGuest()),
    hasParticipantCustomRole,
    hasMultipleNetworks: computed(NetworkService().hasMultipleNetworks),
  }
}
