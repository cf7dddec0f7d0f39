/** The topics, events and settings that `IO` and `Chat` use with the broker. */
export const IO_CONSTANTS = {
  contexts: { social: 'SOCIAL' },
  headers: { uuid: 'X-Orvn-Uuid', pagination: 'X-Orvn-Pagination' },
  topics: {
    publish: {
      context: '/app/context',
      chatConversations: '/app/chat_conversations',
      chatHistory: '/app/chat_history',
      chatMessages: '/app/chat_messages',
    },
    subscribe: {
      notifications: '/user/topic/notifications',
      chatConversations: '/user/topic/chat_conversations',
      chatHistory: '/user/topic/chat_history',
      chatMessages: '/user/topic/chat_messages',
    },
  },
  /** The times between heartbeats, and before a new attempt to connect, in milliseconds. */
  setup: { heartbeatIncoming: 20_000, heartbeatOutgoing: 20_000, reconnectDelay: 5000 },
  system: {
    cavora: { participantApproved: 'SYSTEM_CAVORA_PARTICIPANT_APPROVED' },
    chain: { newExecution: 'SYSTEM_CHAIN_NEW_EXECUTION' },
    social: { invited: 'SYSTEM_SOCIAL_INVITED', pollUpdated: 'SYSTEM_SOCIAL_POLL_UPDATED' },
  },
  uuids: { context: 'CONTEXT', separator: '_' },
} as const
