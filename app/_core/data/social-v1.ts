import { ENVIRONMENT } from '../config/environment'
import type { WebinarProgress } from './records/webinar'
import { restService } from './rest-model/model'

const social = restService({ address: ENVIRONMENT.api.socialV1 })

// A live webinar. Its panelists lead it by saving records that hold nothing but tokens.

export const SocialWebinarsSetup = social(
  '/webinars/{webinarsToken}/setup/{webinarsSetupToken}',
).of<WebinarProgress>({ identity: 'status' })

export const SocialWebinarsStart = social(
  '/webinars/{webinarsToken}/start/{webinarsStartToken}',
).of<WebinarProgress>({ identity: 'status' })

export const SocialWebinarsStop = social(
  '/webinars/{webinarsToken}/stop/{webinarsStopToken}',
).of<WebinarProgress>({ identity: 'status' })

/** Opens its chat room. */
export const SocialWebinarsRooms = social(
  '/webinars/{webinarsToken}/rooms/{webinarsRoomsToken}',
).of<WebinarProgress>({ identity: 'chatRoom' })

/** A question to the panel; `webinarsRoomsToken` is the `roomId` of the webinar's chat room. */
export const SocialWebinarsRoomsMessages = social(
  '/webinars/{webinarsToken}/rooms/{webinarsRoomsToken}/messages/{webinarsRoomsMessagesToken}',
).of<{ message: string }>()

export const SocialWebinarsPollsOpen = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/open/{webinarsPollsOpenToken}',
).of<object>()

export const SocialWebinarsPollsClose = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/close/{webinarsPollsCloseToken}',
).of<object>()

/** The token is that of the chosen option. */
export const SocialWebinarsPollsVote = social(
  '/webinars/{webinarsToken}/polls/{webinarsPollsToken}/vote/{webinarsPollsVoteToken}',
).of<{ token: string; option?: string }>()

/** Saved, a panelist becomes a host; destroyed, they are one no more. */
export const SocialWebinarsPanelistsHosts = social(
  '/webinars/{webinarsToken}/panelists/{webinarsPanelistsToken}/hosts/{webinarsPanelistsHostsToken}',
).of<object>()

// The hub's networks: an instance is a network, a thread is an entry in it.

/** The user's reaction has the key "like". */
export const SocialInstancesThreadsReactions = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/reactions/{instancesThreadsReactionsType}{?page,limit}',
).of<object>()

/** The user's own record has the key "me". */
export const SocialParticipants = social(
  '/instances/{instancesId}/participants/{instancesParticipantsId}{?page,limit}',
).of<{ unreadThread: number }>({ identity: 'unreadThread' })

/** Those that begin with `hashtag`. */
export const SocialHashtags = social(
  '/instances/{instancesId}/hashtags/{instancesHashtagsTag}{?hashtag}',
).of<{ tag: string }>()
