import type { HubCourse } from '@/_core/data/records/course-details'
import type { HubParticipant } from '@/_core/data/records/participant'
import { prefetch } from '@/_core/kernel/prefetch'

export interface InvitationData {
  participant: HubParticipant
  /**
   * The courses to choose from. The dialog may open before they have loaded, so this is a reactive list that
   * is filled later.
   */
  courses: HubCourse[]
  /** The course that is selected when the dialog opens. */
  course?: HubCourse
  /** Called when the invitation is saved, even if the user has closed the dialog before that. */
  afterSave(): void
}

export const loadInvitation = () => import('./courses-enrollments-invite.modal.mobile.vue')
prefetch(loadInvitation)
