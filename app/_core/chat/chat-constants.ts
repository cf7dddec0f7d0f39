export const CHAT_CONSTANTS = {
  events: { isEnabled: 'chat:isEnabled' },
  messages: { audio: { filename: 'audio-message' } },
  /** The prefixes of request ids and of the keys of conversations. */
  uuids: {
    chat: 'CHAT',
    create: 'CREATE',
    history: 'HISTORY',
    list: 'LIST',
    message: 'MESSAGE',
    search: 'SEARCH',
    separator: '_',
  },
} as const

export const CHAT_CONSTANTS_ROUTES = {
  routes: {
    root: 'app.chat',
    list: 'app.chat.list',
    room: 'app.chat.room',
    create: 'app.chat.create',
  },
} as const
