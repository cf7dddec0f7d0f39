import type { SocialNetwork } from '@/_core/network/hubs-social-networks'
import { NetworkService } from '@/_core/network/network-service'
import { ModalService } from '@/_core/ui/modal-service'

/** Lets the user choose the active network. Returns undefined if they don't choose one. */
export async function selectNetwork() {
  const view = () => import('./network.select.modal.unplaced.vue')
  const network = await ModalService().open<SocialNetwork>({ view })
  if (network) NetworkService().setActive(network)
  return network
}
