import { APP_NETWORK } from '@/_core/data/social/app-network'
import { isRecord } from '@/_core/kernel/fields'
import { NetworkService } from '@/_core/network/network-service'

const { defaultValue } = APP_NETWORK.state

/** Returns the active network. If there is none, activates the first one that the user has access to. */
function defaultNetwork() {
  const service = NetworkService()
  const first = service.getNetworks().find(({ myPermission }) => myPermission)
  if (!service.getActive() && first) service.setActive(first)
  return service.getActive()
}

/**
 * Returns the network for the URL parameter `networkId`, or undefined if the user's list of networks does not
 * contain it. "default" stands for the active network.
 */
export const networkForParam = (networkId: number | string) =>
  networkId === defaultValue ? defaultNetwork() : NetworkService().getNetworkById(networkId)

const encode = (value: unknown) =>
  String((value === defaultValue && defaultNetwork()?.instanceId) || value)

/**
 * The type of the URL parameter that names a network. Code that navigates can pass the network's record, its
 * `instanceId` or "default". In the URL and the history it is always a string. A visitor has no networks, but
 * can open the URL too.
 */
export const NetworkRouteService = {
  pattern: /[^/]+/,
  is: (value: unknown) => typeof value === 'string',
  encode,
  decode: (value: unknown) => String(isRecord(value) ? value.instanceId : value),
  equals: (one: unknown, other: unknown) => encode(one) === encode(other),
}
