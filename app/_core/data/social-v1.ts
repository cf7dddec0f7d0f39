import { ENVIRONMENT } from '../config/environment'
import type { Webinar } from './records/webinar'
import { ModelFactoryWrapper } from './rest-model/model-factory-wrapper'

export const social = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.socialV1 })

/**
 * The fields are not converted, because saving a new poster sends them all back. Views use `shownWebinar`
 * instead. This model is loaded at the start, for the guards. The other webinar models are in `webinars.ts`
 * and are loaded with the screens.
 */
export const SocialWebinars = social('/webinars/{webinarsToken}{?page,limit}').of<Webinar>()

// The service calls a network an instance, and an entry in it a thread.

/** Use the key "like" for the user's own reaction. */
export const SocialInstancesThreadsReactions = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/reactions/{instancesThreadsReactionsType}{?page,limit}',
).of<object>()

/** Use the key "me" for the user's own record. */
export const SocialParticipants = social(
  '/instances/{instancesId}/participants/{instancesParticipantsId}{?page,limit}',
).of<{ unreadThread: number }>({ identity: 'unreadThread' })

/** The hashtags that begin with the text in `hashtag`. */
export const SocialHashtags = social(
  '/instances/{instancesId}/hashtags/{instancesHashtagsTag}{?hashtag}',
).of<{ tag: string }>()
