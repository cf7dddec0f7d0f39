import { fetchLater } from '@/_core/kernel/fetch-later'
import { ModalService } from '@/_core/ui/modal-service'
import type { WebinarInvitee } from '../webinar/invitee'

const view = () => import('./cavora-webinars-invitation.modal.mobile.vue')
fetchLater(view)

/** Asks whom to invite, and sends nothing itself. Gives nothing when the user leaves. */
export const cavoraWebinarsInvitation = () =>
  ModalService().open<WebinarInvitee[]>({ view, closeByDocument: true })
