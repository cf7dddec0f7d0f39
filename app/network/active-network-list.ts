import { shallowRef, watch } from 'vue'
import { useEntryList } from '@/_components/network/network-entry-list/entry-list'
import type { NetworkEntry } from '@/_core/data/social/types'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import type { Page } from '@/_core/paged-list/page'

type LoadPage = (
  network: SocialNetwork,
  paging: { page: number; limit: number },
) => Promise<Page<NetworkEntry>> | undefined

/**
 * Returns a list of entries from the active network, which may differ from the one in the URL. The list stays
 * empty if the user has no access to the network, or if `loadPage` returns undefined.
 */
export function useActiveNetworkList(loadPage: LoadPage) {
  const service = NetworkService()
  const network = shallowRef(service.getActive())
  const list = useEntryList(async (paging) => {
    if (network.value?.myPermission) return loadPage(network.value, paging) ?? []
    // The user has no known permission for the network, so request it again. If it has changed, the watcher
    // below reloads the list. If the request fails, the user can retry.
    await (network.value?.loadPermissions(true) ?? service.loadMissing())
    return []
  })

  // Use the newest record of the network, because the networks may be reloaded, or load after this screen has
  // opened.
  watch(
    () => service.getNetworkById(network.value?.instanceId) ?? service.getActive(),
    (record) => (network.value = record),
  )
  watch(() => network.value?.myPermission && network.value.instanceId, list.refresh)

  void service.setThreadsAsRead()
  return { network, list }
}
