import { ref, shallowReactive } from 'vue'
import { idOf } from './chat-ids'
import type { ConversationRecord, Id } from './chat-records'
import {
  type ChatConversation,
  createConversation,
  describe,
  type Surroundings,
} from './conversation'

/** The conversations that the chat knows. Its lists are never replaced: views can hold on to them. */
export function createChatStore(chat: Pick<Surroundings, 'requests' | 'user'>) {
  const chats = shallowReactive<ChatConversation[]>([])
  const chatsMap = shallowReactive(new Map<string, ChatConversation>())
  /** Of the last search. They join `chats` when the user opens one. */
  const results = shallowReactive<ChatConversation[]>([])
  const windows = shallowReactive<ChatConversation[]>([])
  /** It counts conversations, not messages. */
  const unreadChats = ref(0)

  const get = (roomId: Id) => chatsMap.get(idOf('chat', roomId))

  function recount() {
    unreadChats.value = chats.filter((one) => one.hasUnread()).length
  }

  function addWindow(roomId: Id) {
    const conversation = get(roomId)
    if (!conversation || conversation.atWindows) return
    conversation.atWindows = conversation.isOpen = true
    windows.push(conversation)
  }

  return {
    chats,
    results,
    windows,
    unreadChats,
    get,
    recount,
    addWindow,

    removeWindow(roomId: Id) {
      const conversation = get(roomId)
      if (!conversation?.atWindows) return
      conversation.atWindows = false
      windows.splice(windows.indexOf(conversation), 1)
    },

    /** The one record of that room, with what the broker tells of it now. */
    build(record: ConversationRecord) {
      const { roomId } = record
      const known = get(roomId) ?? results.find((found) => found.roomId === roomId)
      return describe(known ?? createConversation(roomId, { ...chat, recount, addWindow }), record)
    },

    /** Gives the one that is held for its room afterwards. */
    hold(conversation: ChatConversation) {
      const held = get(conversation.roomId)
      if (held) return held
      chatsMap.set(idOf('chat', conversation.roomId), conversation)
      chats.push(conversation)
      return conversation
    },

    wipe() {
      for (const list of [chats, results, windows]) list.length = 0
      chatsMap.clear()
      unreadChats.value = 0
    },
  }
}

export type ChatStore = ReturnType<typeof createChatStore>
