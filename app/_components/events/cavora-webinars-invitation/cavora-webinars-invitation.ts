import { fetchLater } from '@/_core/kernel/fetch-later'
import { ModalService } from '@/_core/ui/modal-service'
import type { WebinarInvitee } from '../webinar/invitee'

const view = () => import('./cavora-webinars-invitation.modal.mobile.vue')
fetchLater(view)

/** Lets the user choose people to invite. Returns them without inviting them, or undefined on cancel. */
export const cavoraWebinarsInvitation = () =>
  ModalService().open<WebinarInvitee[]>({ view, closeByDocument: true })
