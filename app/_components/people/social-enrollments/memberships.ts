import { HubsParticipantsSocialnetworks } from '@/_core/data/cavora-v2'
import type { HubParticipant, SocialEnrollment } from '@/_core/data/records/participant'
import { isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { NetworkService } from '@/_core/network/network-service'
import { readAllPages } from '@/_core/paged-list/all-pages'

/** Returns the URL parameters for the requests about a participant's networks and courses. */
export const participantParams = ({ id }: HubParticipant) => ({
  hubsSlug: scope.hub!.slug,
  hubsParticipantsId: id,
})

export const readMemberships = (participant: HubParticipant) =>
  readAllPages<SocialEnrollment>(
    (page) =>
      HubsParticipantsSocialnetworks.query({
        ...participantParams(participant),
        page: page || undefined,
      }),
    ({ id }) => id,
  )

/** Returns the networks to which the user may invite a participant who has these memberships. */
export function invitableNetworks(memberships: SocialEnrollment[]) {
  const managesAll = scope.permissions?.includes('WORKPLACE_PARTICIPANTS')
  return NetworkService()
    .getNetworks()
    .filter(({ id }) => !memberships.some((membership) => isSameId(membership.id, id)))
    .filter(({ myPermission }) => managesAll || myPermission?.moderator)
}
