import type { HubParticipant } from '@/_core/data/records/participant'
import { fetchLater } from '@/_core/kernel/fetch-later'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'

export interface InvitationData {
  participant: HubParticipant
  networks: SocialNetwork[]
  /** The one that is chosen at first. */
  network?: SocialNetwork
  /** Also runs when the user has left the dialog before the service answered. */
  afterSave(): void
}

export const loadInvitation = () => import('./social-enrollments-invite.modal.mobile.vue')
fetchLater(loadInvitation)
