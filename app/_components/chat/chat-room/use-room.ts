import { computed, watch } from 'vue'
import { Chat } from '@/_core/chat/chat'
import type { ChatMessage, Id } from '@/_core/chat/chat-records'
import type { ChatConversation } from '@/_core/chat/conversation'
import { isSameId } from '@/_core/kernel/ids'

/** Subscribes to a room and loads its history. Keeps the conversation while the chat reloads its list. */
export function useRoom(roomId: () => Id, onMessage: (message: ChatMessage) => void) {
  const chat = Chat()
  const room = computed<ChatConversation | undefined>(
    (last) => chat.get(roomId()) ?? (isSameId(last?.roomId, roomId()) ? last : undefined),
  )

  watch(
    room,
    (current, _, onCleanup) => {
      if (!current) return
      chat.disableNotifications(current.roomId)
      const unsubscribe = current.subscribe(onMessage)
      onCleanup(() => {
        unsubscribe()
        chat.enableNotifications(current.roomId)
      })
    },
    { immediate: true },
  )

  // Load the history again after the chat has reloaded its list, because there may be new messages.
  watch(
    () => chat.get(roomId())?.hasHistory === false,
    (needsHistory) => needsHistory && room.value?.history(),
    { immediate: true },
  )

  return room
}
