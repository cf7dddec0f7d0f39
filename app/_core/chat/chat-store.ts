import { ref, shallowReactive } from 'vue'
import { idOf } from './chat-ids'
import { isSameId } from '../kernel/ids'
import type { ConversationRecord, Id } from './chat-records'
import {
  type ChatConversation,
  createConversation,
  describe,
  type Surroundings,
} from './conversation'
import { beginAnew } from './conversation-history'

/** The conversations that the chat knows. Its lists are never replaced: views can hold on to them. */
export function createChatStore(chat: Pick<Surroundings, 'requests' | 'user'>) {
  const chats = shallowReactive<ChatConversation[]>([])
  const chatsMap = shallowReactive(new Map<string, ChatConversation>())
  /** Of the last search. They join `chats` when the user opens one. */
  const results = shallowReactive<ChatConversation[]>([])
  const windows = shallowReactive<ChatConversation[]>([])
  /** Known before the last wipe: a room that comes back goes on as it was. */
  const former = new Map<string, ChatConversation>()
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

  function removeWindow(roomId: Id) {
    const place = windows.findIndex((one) => isSameId(one.roomId, roomId))
    const [removed] = place < 0 ? [] : windows.splice(place, 1)
    if (removed) removed.atWindows = false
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
        get(roomId) ??
        former.get(idOf('chat', roomId)) ??
        results.find((found) => found.roomId === roomId)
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

    /** Windows stay open meanwhile: somebody may be writing in one. */
    wipe() {
      for (const [key, conversation] of chatsMap) former.set(key, conversation)
      for (const conversation of former.values()) beginAnew(conversation)
      chats.length = results.length = unreadChats.value = 0
      chatsMap.clear()
    },

    /** With whom the rooms are that are on screen, and have not come back since the last wipe. */
    getMissing: () =>
      [...former.values()].flatMap(({ roomId, roster, subscriptions }) =>
        subscriptions.size > 0 && !get(roomId) ? (roster.id ?? []) : [],
      ),

    /** Forgets what has not come back. */
    release() {
      former.clear()
      for (const { roomId } of [...windows]) if (!get(roomId)) removeWindow(roomId)
    },
  }
}

export type ChatStore = ReturnType<typeof createChatStore>
