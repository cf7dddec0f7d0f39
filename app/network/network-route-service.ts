import { APP_NETWORK } from '@/_core/data/social/app-network'
import { isRecord } from '@/_core/kernel/fields'
import { NetworkService } from '@/_core/network/network-service'

const { defaultValue } = APP_NETWORK.state

/** The active network; without one, the first to which the user has access becomes that. */
function defaultNetwork() {
  const service = NetworkService()
  const first = service.getNetworks().find(({ myPermission }) => myPermission)
  if (!service.getActive() && first) service.setActive(first)
  return service.getActive()
}

/** The network that the parameter `networkId` names, if it is listed. */
export const namedNetwork = (networkId: number | string) =>
  networkId === defaultValue ? defaultNetwork() : NetworkService().getNetworkById(networkId)

const encode = (value: unknown) =>
  String((value === defaultValue && defaultNetwork()?.instanceId) || value)

/**
 * The type "Network" of addresses. A navigation names a network by its record, its `instanceId` or
 * "default". The parameter keeps no record: it is stored with the ways back, and an address must be
 * understood also for a visitor, who knows no network.
 */
export const NetworkRouteService = {
  pattern: /[^/]+/,
  is: (value: unknown) => typeof value === 'string',
  encode,
  decode: (value: unknown) => String(isRecord(value) ? value.instanceId : value),
  equals: (one: unknown, other: unknown) => encode(one) === encode(other),
}
