import type { HubCourse } from '@/_core/data/records/course-details'
import type { HubParticipant } from '@/_core/data/records/participant'
import { fetchLater } from '@/_core/kernel/fetch-later'

export interface InvitationData {
  participant: HubParticipant
  /** A reactive list. It may still be empty when the dialog opens, and fills when the courses have loaded. */
  courses: HubCourse[]
  /** The course that is selected when the dialog opens. */
  course?: HubCourse
  /** Called when the invitation is saved, even if the user has closed the dialog before that. */
  afterSave(): void
}

export const loadInvitation = () => import('./courses-enrollments-invite.modal.mobile.vue')
fetchLater(loadInvitation)
