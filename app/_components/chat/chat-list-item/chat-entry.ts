import type { ConversationRecord } from '@/_core/chat/chat-records'
import type { ChatConversation } from '@/_core/chat/conversation'

/** A row of a chat list: a conversation, or a person with whom there may be none yet. */
export type ChatEntry = ConversationRecord &
  Partial<Pick<ChatConversation, 'focus' | 'getUnread' | 'hasUnread'>>
