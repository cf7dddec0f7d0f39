import { ENVIRONMENT } from '../config/environment'
import type { NetworkContact } from './records/social-network'
import { restService } from './rest-model/model'

const profile = restService({ address: ENVIRONMENT.api.profileV3 })

/**
 * Whom a person follows; "me" is the user. To follow somebody, save a record with their id as
 * `profilesId` and the ids of the hub's networks as `socialnetwork`; to unfollow, destroy it.
 */
export const ProfilesV3Following = profile(
  '/profiles/{profilesId}/following/{profilesFollowingId}{?page,limit,socialnetwork,data,q}',
).of<NetworkContact>()

export const ProfilesV3Followers = profile(
  '/profiles/{profilesId}/followers/{profilesFollowersId}{?page,limit,socialnetwork,data,q}',
).of<NetworkContact>()
