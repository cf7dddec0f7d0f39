import { markRaw, reactive } from 'vue'
import type { FileObject } from '../files/file-object'
import type { Pagination } from '../http/pagination'
import { isSameId } from '../kernel/ids'
import type { ChatMessage, ChatPerson, ConversationRecord, Id, StoredMessage } from './chat-records'
import type { ChatRequests } from './chat-requests'
import { loadHistory } from './conversation-history'
import { mergeMessage, publishMessage } from './conversation-messages'
import { uploadFile } from './conversation-upload'

type OnMessage = (message: ChatMessage) => void

/** A conversation, also called room. Lists, windows and widgets share the same object. */
export interface ChatConversation extends ConversationRecord {
  /**
   * The name of the room. Pass it to `translate` before you show it: if a room has no name, this is a
   * translation key.
   */
  name: string
  roster: ChatPerson
  /** The messages of the conversation, the oldest first. */
  messages: ChatMessage[]
  /**
   * Messages that were loaded before the chat was last reloaded. Shown above `messages` until the new
   * history reaches them.
   */
  messagesBeforeReload: ChatMessage[]
  /** All messages by their `token`, and the placeholders of uploaded files also by their `uuid`. */
  messagesMap: Map<Id, ChatMessage>
  /** The placeholders of files that are being uploaded, by `uuid`. */
  uploads: Map<string, ChatMessage>
  /** Texts that are being sent, by `uuid`. Shown below `messages`, to which they move once stored. */
  sending: Map<string, ChatMessage>
  /**
   * Messages that may not have been delivered, because the connection was lost before the broker replied.
   */
  unconfirmed: ChatMessage[]
  /** The text that the user has typed but not sent yet. */
  draft: string
  pagination: Pagination
  isLoading: boolean
  hasHistory: boolean
  unread: number
  subscriptions: Set<OnMessage>
  /** Whether the floating window of the conversation is expanded. */
  isOpen: boolean
  atWindows: boolean
  /** Whether new messages cause a notification. They don't need one while the room is on screen. */
  isNotifiable?: boolean

  /** Loads the next page of older messages. */
  history(callback?: (conversation: ChatConversation) => void): void
  /** Sends a message. Returns false if there is no connection. */
  publish(fields: ChatMessage, callback?: OnMessage, placeholder?: ChatMessage): boolean
  update(message: StoredMessage, placeholder?: ChatMessage): void
  upload(file: FileObject, callback?: OnMessage): void
  /** Calls back for each new message, until the returned function is called. */
  subscribe(callback: OnMessage): () => void
  /** Increases the number of unread messages by one, or resets it if `isReset` is true. */
  activity(isReset?: boolean): void
  /** Marks all messages as read, and opens a floating window for the conversation. */
  focus(): void
  getUnread(): number
  hasUnread(): boolean
}

/** The functions of the chat that a conversation uses. */
export interface ChatDependencies {
  requests: ChatRequests
  user(): { id: number } | undefined
  /** Updates the number of unread conversations. */
  recount(): void
  addWindow(roomId: Id): void
}

const emptyPagination: Pagination = {
  elements: 0,
  isFirst: true,
  isLast: false,
  limit: 30,
  numberOfPages: 0,
  page: 0,
  sort: 'at: DESC',
  total: 0,
  totalElements: 0,
  totalPages: 0,
}

export function createConversation(roomId: Id, chat: ChatDependencies): ChatConversation {
  const self: ChatConversation = reactive<ChatConversation>({
    roomId,
    name: '',
    roster: {},
    messages: [],
    messagesBeforeReload: [],
    messagesMap: markRaw(new Map()),
    uploads: new Map(),
    sending: new Map(),
    unconfirmed: [],
    draft: '',
    pagination: { ...emptyPagination },
    isLoading: false,
    hasHistory: false,
    unread: 0,
    subscriptions: markRaw(new Set()),
    isOpen: false,
    atWindows: false,

    history: (callback) => loadHistory(self, chat, callback),
    publish: (fields, callback, placeholder) =>
      publishMessage(self, chat, fields, callback, placeholder),
    update: (message, placeholder) => mergeMessage(self, chat, message, placeholder),
    upload: (file, callback) => void uploadFile(self, chat, file, callback),
    subscribe(callback) {
      if (typeof callback === 'function') self.subscriptions.add(callback)
      return () => void self.subscriptions.delete(callback)
    },
    activity(isReset) {
      self.unread = isReset ? 0 : self.unread + 1
      chat.recount()
    },
    focus() {
      self.activity(true)
      chat.addWindow(roomId)
    },
    getUnread: () => self.unread,
    hasUnread: () => self.unread > 0,
  })
  return self
}

const noName = 'CHAT.ROOM.TITLE'

/**
 * Updates a conversation with data from the broker. Without a name or picture of its own, it gets those
 * of the other person.
 */
export function updateFromBroker(
  conversation: ChatConversation,
  record: ConversationRecord,
  user?: { id: Id },
) {
  Object.assign(conversation, record)
  const { name, roster, participants } = conversation
  // Find the other person: the participants include the user, who may be the first.
  const other = user && participants?.find(({ id }) => !isSameId(id, user.id))
  if (!roster.id) Object.assign(roster, other)
  conversation.avatar ||= roster.avatar
  if (!name || name === noName) conversation.name = roster.name || roster.firstname || noName
  return conversation
}
