import type { HubCourse } from '@/_core/data/records/course-details'
import type { HubParticipant } from '@/_core/data/records/participant'
import { fetchLater } from '@/_core/kernel/fetch-later'

export interface InvitationData {
  participant: HubParticipant
  /** Filled in place: the dialog can open before they have come. */
  courses: HubCourse[]
  /** The one that is chosen at first. */
  course?: HubCourse
  /** Also runs when the user has left the dialog before the service answered. */
  afterSave(): void
}

export const loadInvitation = () => import('./courses-enrollments-invite.modal.mobile.vue')
fetchLater(loadInvitation)
