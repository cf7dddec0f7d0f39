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

/** Returns the network for the URL parameter `networkId`, if it is listed. */
export const namedNetwork = (networkId: number | string) =>
  networkId === defaultValue ? defaultNetwork() : NetworkService().getNetworkById(networkId)

const encode = (value: unknown) =>
  String((value === defaultValue && defaultNetwork()?.instanceId) || value)

/**
 * The parameter type "Network" for URLs. A navigation can name a network by its record, its `instanceId` or
 * "default". The parameter itself is always a string, because it is stored in the history, and because a
 * visitor, who has no networks, must be able to open the URL.
 */
export const NetworkRouteService = {
  pattern: /[^/]+/,
  is: (value: unknown) => typeof value === 'string',
  encode,
  decode: (value: unknown) => String(isRecord(value) ? value.instanceId : value),
  equals: (one: unknown, other: unknown) => encode(one) === encode(other),
}
