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
 * The entries for a screen, from the network that is active when the screen opens, whatever the URL says. The
 * list stays empty, without a request, if the user has no access or `read` returns undefined.
 */
export function useShownList(read: Read) {
  const service = NetworkService()
  const network = shallowRef(service.getActive())
  const list = useEntryList(async (paging) => {
    if (network.value?.myPermission) return read(network.value, paging) ?? []
    // If the user gets access, the watcher below reloads the list. If this request fails, the user can retry.
    await (network.value?.loadPermissions(true) ?? service.loadMissing())
    return []
  })

  // The networks may be reloaded or arrive late.
  watch(
    () => service.getNetworkById(network.value?.instanceId) ?? service.getActive(),
    (record) => (network.value = record),
  )
  watch(() => network.value?.myPermission && network.value.instanceId, list.refresh)

  void service.setThreadsAsRead()
  return { network, list }
}
