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

/** One room. Lists, windows and widgets all hold the same record. */
export interface ChatConversation extends ConversationRecord {
  /** Shown through `translate`: a room without a name has a key. */
  name: string
  roster: ChatPerson
  /** The oldest first. */
  messages: ChatMessage[]
  /** Read before the last wipe, until the new history meets them. They are shown first. */
  earlier: ChatMessage[]
  /** By token; placeholders also by their `uuid`. */
  messagesMap: Map<Id, ChatMessage>
  /** The placeholders of files on their way. */
  uploads: Map<string, ChatMessage>
  /** Texts on their way, by `uuid`. They are shown last, and join the messages once they are stored. */
  sending: Map<string, ChatMessage>
  /** Sent before the last wipe, and not known to have arrived. */
  unconfirmed: ChatMessage[]
  /** What the user is writing. */
  draft: string
  pagination: Pagination
  isLoading: boolean
  hasHistory: boolean
  unread: number
  subscriptions: Set<OnMessage>
  /** Its floating window is unfolded. */
  isOpen: boolean
  atWindows: boolean
  /** Off while its room is shown. */
  isNotifiable?: boolean

  /** Reads the next older page. */
  history(callback?: (conversation: ChatConversation) => void): void
  /** Tells whether there was a connection to send it on. */
  publish(fields: ChatMessage, callback?: OnMessage, placeholder?: ChatMessage): boolean
  update(message: StoredMessage, placeholder?: ChatMessage): void
  upload(file: FileObject, callback?: OnMessage): void
  /** Hears each new message until the returned function is called. */
  subscribe(callback: OnMessage): () => void
  /** Counts one unread message, or with `true` none any more. */
  activity(isReset?: boolean): void
  /** The user looks at it. */
  focus(): void
  getUnread(): number
  hasUnread(): boolean
}

/** What a conversation needs of the chat around it. */
export interface Surroundings {
  requests: ChatRequests
  user(): { id: number } | undefined
  /** Its `unread` has changed. */
  recount(): void
  addWindow(roomId: Id): void
}

const noPages: Pagination = {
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

export function createConversation(roomId: Id, chat: Surroundings): ChatConversation {
  const self: ChatConversation = reactive<ChatConversation>({
    roomId,
    name: '',
    roster: {},
    messages: [],
    earlier: [],
    messagesMap: markRaw(new Map()),
    uploads: new Map(),
    sending: new Map(),
    unconfirmed: [],
    draft: '',
    pagination: { ...noPages },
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

/** Takes what the broker tells of it; the other person fills what that leaves out. */
export function describe(
  conversation: ChatConversation,
  record: ConversationRecord,
  user?: { id: Id },
) {
  Object.assign(conversation, record)
  const { name, roster, participants } = conversation
  // The user may be the first of them.
  const other = user && participants?.find(({ id }) => !isSameId(id, user.id))
  if (!roster.id) Object.assign(roster, other)
  conversation.avatar ||= roster.avatar
  if (!name || name === noName) conversation.name = roster.name || roster.firstname || noName
  return conversation
}
