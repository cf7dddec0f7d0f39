import { computed, type ShallowRef } from 'vue'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'

/** What the user may do in a custom feed, or else in the global one. It follows their permission. */
export function useFeedFlags(
  network: ShallowRef<SocialNetwork | undefined>,
  customFeedId?: string,
) {
  const isWritable = computed(() => Boolean(network.value?.isWritable(customFeedId)))
  const hasParticipantCustomRole = computed(() =>
    Boolean(network.value?.hasParticipantCustomRole()),
  )
  /** Who has no role writes in no custom feed, but may answer there. */
  const isGuest = () => Boolean(customFeedId && network.value) && !hasParticipantCustomRole.value

  return {
    isReadable: computed(() => !customFeedId || Boolean(network.value?.isReadable(customFeedId))),
    isWritable,
    isReadOnly: computed(() => !isWritable.value && !isGuest()),
    hasParticipantCustomRole,
    hasMultipleNetworks: computed(NetworkService().hasMultipleNetworks),
  }
}
