import type { Invitee } from '@/_core/data/records/article'
import type { HubParticipant } from '@/_core/data/records/participant'
import { currentWebClientAddress } from '@/_core/navigation/web-client-address'

/** Somebody to invite, found in the hub or typed by hand. */
export interface WebinarInvitee {
  /** Of their profile; 0 for a participant without one, null for somebody typed by hand. */
  id: number | null
  email: string | null
  firstname: string | null
  lastname: string | null
}

/** Of somebody without a profile, only the address tells a name. */
export const inviteeOf = ({ email, profile }: HubParticipant): WebinarInvitee => ({
  id: profile?.id ?? 0,
  email: email ?? null,
  firstname: (profile ? profile.firstname : email?.split('@')[0]) ?? null,
  lastname: profile?.lastname ?? null,
})

/** What the services take; it leads to the screen that is shown. */
export function invitationOf({ id, email, firstname, lastname }: WebinarInvitee): Invitee {
  const joinUrl = currentWebClientAddress()
  return id ? { id, joinUrl } : { email, firstname, joinUrl, lastname }
}
