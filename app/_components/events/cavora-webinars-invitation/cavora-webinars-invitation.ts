import { prefetch } from '@/_core/kernel/prefetch'
import { ModalService } from '@/_core/ui/modal-service'
import type { WebinarInvitee } from '../webinar/invitee'

const view = () => import('./cavora-webinars-invitation.modal.mobile.vue')
prefetch(view)

/** Lets the user choose people to invite. Returns them without inviting them, or undefined on cancel. */
export const cavoraWebinarsInvitation = () =>
  ModalService().open<WebinarInvitee[]>({ view, closeByDocument: true })
