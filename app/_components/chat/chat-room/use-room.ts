import { computed, watch } from 'vue'
import { Chat } from '@/_core/chat/chat'
import type { ChatMessage, Id } from '@/_core/chat/chat-records'
import type { ChatConversation } from '@/_core/chat/conversation'
import { isSameId } from '@/_core/kernel/ids'

/** The conversation of a room, listened to and read. It stays while the chat lists its rooms anew. */
export function useRoom(roomId: () => Id, onMessage: (message: ChatMessage) => void) {
  const chat = Chat()
  const room = computed<ChatConversation | undefined>(
    (last) => chat.get(roomId()) ?? (isSameId(last?.roomId, roomId()) ? last : undefined),
  )

  watch(
    room,
    (shown, _, onCleanup) => {
      if (!shown) return
      chat.disableNotifications(shown.roomId)
      const unsubscribe = shown.subscribe(onMessage)
      onCleanup(() => {
        unsubscribe()
        chat.enableNotifications(shown.roomId)
      })
    },
    { immediate: true },
  )

  // Also when the chat has listed it anew: something may have been said meanwhile.
  watch(
    () => chat.get(roomId())?.hasHistory === false,
    (isUnread) => isUnread && room.value?.history(),
    { immediate: true },
  )

  return room
}
