interface PushAction {
  /** A screen state. */
  name: string
  /** Which value of the message becomes which parameter of the screen. */
  params: { input: string; output: string }[]
}

const profile = { input: 'profileId', output: 'profileId' }
const entry = { input: 'threadId', output: 'entriesId' }
/** No message has it: left empty, it is not that of the screen which is shown. */
const network = { input: 'networkId', output: 'networkId' }

const state: Record<string, PushAction> = {
  SOCIAL_MESSAGE_PRIVATE: {
    name: 'app.chat.room',
    // The second tells the screen that the first is a person, whose room it has to ask for.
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

/** Where each type of push message leads. */
export const NOTIFICATIONS = { actions: { state } }
