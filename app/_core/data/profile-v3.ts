import { ENVIRONMENT } from '../config/environment'
import { ModelFactoryWrapper } from './rest-model/model-factory-wrapper'
import { SocialParticipantsThreads } from './social/entry-models'
import { ProfilesV3Methods } from './social/profiles-v3-methods'
import type { NetworkContact, NetworkEntry } from './social/types'

const profile = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.profileV3 })
const map = { statistics: ProfilesV3Methods.statistics }

/**
 * The people that somebody follows. For the user, `profilesId` is "me". To follow somebody, save a record
 * with their id as `profilesId` and the ids of the hub's networks as `socialnetwork`. To unfollow them,
 * destroy it.
 */
export const ProfilesV3Following = profile(
  '/profiles/{profilesId}/following/{profilesFollowingId}{?page,limit,socialnetwork,data,q}',
).of<NetworkContact>({ map })

export const ProfilesV3Followers = profile(
  '/profiles/{profilesId}/followers/{profilesFollowersId}{?page,limit,socialnetwork,data,q}',
).of<NetworkContact>({ map })

interface ContactWithLists extends NetworkContact {
  followers: NetworkContact[]
  follows: NetworkContact[]
  threads: NetworkEntry[]
}

/**
 * People with their profiles. `socialnetwork` limits the list to the members of these networks, and `data`
 * names the parts of the profile that the response includes.
 */
export const ProfilesV3 = profile(
  '/profiles/{profilesId}{?data,limit,page,q,socialnetwork}',
).of<ContactWithLists>({
  map: {
    ...map,
    followers: ProfilesV3Followers.nested,
    follows: ProfilesV3Following.nested,
    threads: SocialParticipantsThreads.nested,
  },
})
