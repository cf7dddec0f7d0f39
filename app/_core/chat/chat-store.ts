import { ref, shallowReactive } from 'vue'
import { isSameId } from '../kernel/ids'
import { idOf } from './chat-ids'
import type { ConversationRecord, Id } from './chat-records'
import {
  type ChatConversation,
  createConversation,
  describe,
  type Surroundings,
} from './conversation'
import { beginAnew } from './conversation-history'
import { complete } from './conversation-messages'

/** The conversations that the chat knows. Its lists are never replaced: views can hold on to them. */
export function createChatStore(chat: Pick<Surroundings, 'requests' | 'user'>) {
  /** One for each room. A wipe leaves them: a room that the next listing brings back goes on as it was. */
  const records = new Map<string, ChatConversation>()
  const chats = shallowReactive<ChatConversation[]>([])
  const chatsMap = shallowReactive(new Map<string, ChatConversation>())
  /** Of the last search. They join `chats` when the user opens one. */
  const results = shallowReactive<ChatConversation[]>([])
  const windows = shallowReactive<ChatConversation[]>([])
  /** It counts conversations, not messages, also while the next listing is on its way. */
  const unreadChats = ref(0)

  const get = (roomId: Id) => chatsMap.get(idOf('chat', roomId))

  function recount() {
    unreadChats.value = [...records.values()].filter((one) => one.hasUnread()).length
  }

  function addWindow(roomId: Id) {
    const conversation = get(roomId)
    if (!conversation || conversation.atWindows) return
    conversation.atWindows = conversation.isOpen = true
    windows.push(conversation)
  }

  function removeWindow(roomId: Id) {
    const removed = windows.find((one) => isSameId(one.roomId, roomId))
    if (!removed) return
    removed.atWindows = false
    windows.splice(windows.indexOf(removed), 1)
  }

  return {
    chats,
    results,
    windows,
    unreadChats,
    get,
    recount,
    addWindow,
    removeWindow,

    /** The one record of that room, with what the broker tells of it now. */
    build(record: ConversationRecord) {
      const { roomId } = record
      const known =
        records.get(idOf('chat', roomId)) ?? results.find((found) => found.roomId === roomId)
      const conversation = known ?? createConversation(roomId, { ...chat, recount, addWindow })
      return describe(conversation, record, chat.user())
    },

    /** Gives the one that is held for its room afterwards. */
    hold(conversation: ChatConversation) {
      const key = idOf('chat', conversation.roomId)
      const held = chatsMap.get(key)
      if (held) return held
      chatsMap.set(key, conversation)
      records.set(key, conversation)
      chats.push(conversation)
      return conversation
    },

    /** It is known only now who the user is. */
    recognize() {
      for (const room of records.values()) {
        describe(room, room, chat.user())
        for (const message of [...room.earlier, ...room.messages]) complete(message, chat)
      }
    },

    /** Windows stay open meanwhile: somebody may be writing in one. */
    wipe() {
      for (const conversation of records.values()) beginAnew(conversation)
      for (const list of [chats, results]) list.length = 0
      chatsMap.clear()
    },

    /**
     * The rooms that have not come back since the last wipe, and are on screen or hold what may not have
     * arrived.
     */
    getMissing: () =>
      [...records.values()].filter(
        ({ roomId, subscriptions, unconfirmed }) =>
          subscriptions.size + unconfirmed.length > 0 && !get(roomId),
      ),

    /** Forgets what has not come back. */
    release() {
      for (const [key, { roomId }] of records) {
        if (chatsMap.has(key)) continue
        records.delete(key)
        removeWindow(roomId)
      }
      recount()
    },
  }
}

export type ChatStore = ReturnType<typeof createChatStore>
