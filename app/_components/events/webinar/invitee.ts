import type { Invitee } from '@/_core/data/records/article'
import type { HubParticipant } from '@/_core/data/records/participant'
import { currentWebClientAddress } from '@/_core/navigation/web-client-address'

/** A person to invite to a webinar, found in the hub or typed by hand. */
export interface WebinarInvitee {
  /**
   * The id of the person's profile. 0 for a participant of the hub who has no profile, and null for a person
   * who was typed by hand.
   */
  id: number | null
  email: string | null
  firstname: string | null
  lastname: string | null
}

/**
 * Converts a participant of the hub to a person to invite. Without a profile, the first name is taken from
 * the email address.
 */
export const inviteeOf = ({ email, profile }: HubParticipant): WebinarInvitee => ({
  id: profile?.id ?? 0,
  email: email ?? null,
  firstname: (profile ? profile.firstname : email?.split('@')[0]) ?? null,
  lastname: profile?.lastname ?? null,
})

/**
 * Converts a person to invite to the fields that the services expect. The invitation links to the current
 * screen.
 */
export function invitationOf({ id, email, firstname, lastname }: WebinarInvitee): Invitee {
  const joinUrl = currentWebClientAddress()
  return id ? { id, joinUrl } : { email, firstname, joinUrl, lastname }
}
