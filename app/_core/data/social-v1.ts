import { ENVIRONMENT } from '../config/environment'
import type { Webinar } from './records/webinar'
import { ModelFactoryWrapper } from './rest-model/model-factory-wrapper'

export const social = ModelFactoryWrapper({ apiRoot: ENVIRONMENT.api.socialV1 })

/**
 * The webinars of the social service. This model is not in `webinars.ts` with the related ones, because the
 * guards of some screens need it at the start of the app, and that file is loaded later. The records keep the
 * fields of the service, because the app sends all of them back when it saves a new poster. Views use
 * `shownWebinar` to prepare the fields for display.
 */
export const SocialWebinars = social('/webinars/{webinarsToken}{?page,limit}').of<Webinar>()

// The service calls a network an instance, and an entry in it a thread.

/** The reactions to an entry. The user's own reaction has the key "like". */
export const SocialInstancesThreadsReactions = social(
  '/instances/{instancesId}/threads/{instancesThreadsToken}/reactions/{instancesThreadsReactionsType}{?page,limit}',
).of<object>()

/**
 * The number of unread entries that a member has in a network. For the current user, pass "me" as the
 * participant's id.
 */
export const SocialParticipants = social(
  '/instances/{instancesId}/participants/{instancesParticipantsId}{?page,limit}',
).of<{ unreadThread: number }>({ identity: 'unreadThread' })

/** The hashtags that begin with the text in `hashtag`. */
export const SocialHashtags = social(
  '/instances/{instancesId}/hashtags/{instancesHashtagsTag}{?hashtag}',
).of<{ tag: string }>()
