import { ENVIRONMENT } from '../config/environment'
import type { Webinar } from './records/webinar'
import { ModelFactoryWrapper } from './rest-model/model-factory-wrapper'

export const social = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.socialV1 })

/**
 * Stays as it was sent, since a new poster sends all of it back: `shownWebinar` is for views. Guards
 * need it from the start; its other models, in `webinars.ts`, come with the screens.
 */
export const SocialWebinars = social('/webinars/{webinarsToken}{?page,limit}').of<Webinar>()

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
