export const CHAT_CONSTANTS = {
  events: { isEnabled: 'chat:isEnabled' },
  messages: { audio: { filename: 'audio-message' } },
  /** What the ids of requests, and the keys of conversations, begin with. */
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
