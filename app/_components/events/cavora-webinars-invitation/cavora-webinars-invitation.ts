import { prefetch } from '@/_core/kernel/prefetch'
import { sessionService } from '@/_core/session/session-lifetime'
import { ModalService } from '@/_core/ui/modal-service'
import type { WebinarInvitee } from '../webinar/invitee'

const view = () => import('./cavora-webinars-invitation.modal.mobile.vue')
prefetch(view)

const UnsentInvitees = sessionService('UnsentInvitees', () => new Map<string, WebinarInvitee[]>())

/**
 * Lets the user choose people to invite, and then calls `send` with them. If `send` fails, the dialog with
 * this name begins with these people from then on, until their invitations have been sent.
 */
export async function cavoraWebinarsInvitation(
  name: string,
  send: (people: WebinarInvitee[]) => Promise<boolean>,
) {
  const lists = UnsentInvitees()
  const unsent = lists.get(name) ?? []
  lists.delete(name)
  const people = await ModalService().open<WebinarInvitee[]>({
    view,
    data: [...unsent],
    closeByDocument: true,
  })
  const isSent = people && (await send(people))
  // While the dialog was open, an earlier `send` may have failed, too.
  if (!isSent) lists.set(name, [...(people ?? unsent), ...(lists.get(name) ?? [])])
}
