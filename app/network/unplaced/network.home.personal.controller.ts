import { reactive } from 'vue'
import { SocialParticipantsThreads } from '@/_core/data/social/entry-models'
import { translate } from '@/_core/i18n/translate'
import { scope } from '@/_core/kernel/scope'
import { networkName } from '@/_core/network/network-name'
import { useFeedFlags } from '../feed-flags'
import { useListTitle } from '../list-title'
import { useActiveNetworkList } from '../active-network-list'

/** Lists the user's own entries in the active network. */
export function NetworkHomePersonalController() {
  const { network, list } = useActiveNetworkList(({ instanceId: instancesId }, paging) =>
    SocialParticipantsThreads.query({
      instancesId,
      instancesParticipantsId: scope.user?.id ?? 'me',
      ...paging,
    }),
  )
  useListTitle(() => [networkName(network.value), translate('SOCIALNETWORK.FEED.PERSONAL')])

  return reactive({ network, list, ...useFeedFlags(network) })
}
