interface PushAction {
  /** The name of the state that opens when the push message is tapped. */
  name: string
  /** Maps values of the push message (`input`) to parameters of the screen (`output`). */
  params: { input: string; output: string }[]
}

const profile = { input: 'profileId', output: 'profileId' }
const entry = { input: 'threadId', output: 'entriesId' }
/**
 * Empties the parameter `networkId` of the screen, which would otherwise inherit the current network. No push
 * message contains a `networkId`.
 */
const network = { input: 'networkId', output: 'networkId' }

const state: Record<string, PushAction> = {
  SOCIAL_MESSAGE_PRIVATE: {
    name: 'app.chat.room',
    // `profileId` tells the screen that `roomId` is a person's id, for which it must look up the room.
    params: [{ input: 'profileId', output: 'roomId' }, profile],
  },
  SOCIAL_THREAD_COMMENT: { name: 'app.network.entries.read', params: [network, profile, entry] },
  SOCIAL_THREAD_BROADCAST: { name: 'app.network.entries.read', params: [network, entry] },
  SOCIAL_THREAD_REPOST: {
    name: 'app.network.entries.read',
    params: [network, profile, entry, { input: 'repostId', output: 'repostToken' }],
  },
  SOCIAL_CONNECTION_CREATED: {
    name: 'app.participants.read.entries',
    params: [
      { input: 'profileId', output: 'contactsId' },
      { input: 'relatedId', output: 'relatedId' },
    ],
  },
}

/** The screen that each type of push message opens. */
export const NOTIFICATIONS = { actions: { state } }
