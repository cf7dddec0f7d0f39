import { shallowRef, watch } from 'vue'
import { useEntryList } from '@/_components/network/network-entry-list/entry-list'
import type { NetworkEntry } from '@/_core/data/social/types'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import type { Page } from '@/_core/paged-list/page'

type Read = (
  network: SocialNetwork,
  paging: { page: number; limit: number },
) => Promise<Page<NetworkEntry>> | undefined

/**
 * The list of a screen, in the network that is active when it opens, whatever its address says.
 * Without access to that one, or where `read` gives nothing, it is empty and asks for nothing.
 */
export function useShownList(read: Read) {
  const service = NetworkService()
  const network = shallowRef(service.getActive())
  const list = useEntryList(async (paging) => {
    if (network.value?.myPermission) return read(network.value, paging) ?? []
    // With access, the list begins anew. Where nobody can tell, it fails, and the user may try again.
    // Until the user has access to a network, none is active. The first one will be.
    const expected = network.value ?? service.getNetworks()[0]
    await (expected?.loadPermissions(true) ?? service.whenKnown())
    return []
  })

  // The networks may be read anew, or come late.
  watch(
    () => service.getNetworkById(network.value?.instanceId) ?? service.getActive(),
    (record) => (network.value = record),
  )
  watch(() => network.value?.myPermission && network.value.instanceId, list.refresh)

  void service.setThreadsAsRead()
  return { network, list }
}
