import { privacyIcon } from '@/_components/network/network-select/privacy-icon'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { networkName } from '@/_core/network/network-name'
import { NetworkService } from '@/_core/network/network-service'

function feedsOf(network: SocialNetwork) {
  const networkId = network.instanceId
  const global = {
    to: 'app.network.global',
    params: { networkId },
    icon: privacyIcon(network),
    title: networkName(network),
  }
  const custom = (network.getRoles() ?? [])
    .filter(({ writePolicy, externalId }) => writePolicy === 'SPECIFIC_FEED' && externalId)
    .map(({ externalId, label }) => ({
      to: 'app.network.customFeed',
      params: { networkId, customFeedId: externalId },
      icon: 'fa-star',
      title: label || global.title,
    }))
  return [...(network.isReadable() ? [global] : []), ...custom].map((feed) => ({
    ...feed,
    network,
  }))
}

/** Menu entries for the feeds that the user may read: each network's global feed, then its custom feeds. */
export const networkFeeds = () =>
  NetworkService()
    .getNetworks()
    .filter(({ myPermission }) => myPermission)
    .flatMap(feedsOf)
