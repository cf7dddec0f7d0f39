import type { HubParticipant } from '@/_core/data/records/participant'
import { prefetch } from '@/_core/kernel/prefetch'
import type { SocialNetwork } from '@/_core/network/hubs-social-networks'

export interface InvitationData {
  participant: HubParticipant
  networks: SocialNetwork[]
  /** The network that is selected when the dialog opens. */
  network?: SocialNetwork
  /** Called when the invitation is saved, even if the user has closed the dialog before that. */
  afterSave(): void
}

export const loadInvitation = () => import('./social-enrollments-invite.modal.mobile.vue')
prefetch(loadInvitation)
