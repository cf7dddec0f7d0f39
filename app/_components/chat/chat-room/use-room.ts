import { shallowRef, watch } from 'vue'
import { Chat } from '@/_core/chat/chat'
import type { ChatMessage, Id } from '@/_core/chat/chat-records'
import type { ChatConversation } from '@/_core/chat/conversation'

/**
 * Keeps a room alive across the wipes of the chat: each new record of it is listened to and read.
 * `room` is the newest that there has been; `shown` stays the one before until that has its history.
 */
export function useRoom(roomId: () => Id, onMessage: (message: ChatMessage) => void) {
  const chat = Chat()
  const room = shallowRef<ChatConversation>()
  const shown = shallowRef<ChatConversation>()

  watch(roomId, () => (room.value = shown.value = undefined), { flush: 'sync' })

  watch(
    () => chat.get(roomId()),
    (held, _, onCleanup) => {
      if (!held) return
      room.value = held
      chat.disableNotifications(held.roomId)
      const unsubscribe = held.subscribe(onMessage)
      onCleanup(() => {
        unsubscribe()
        chat.enableNotifications(held.roomId)
      })

      if (held.hasHistory || !shown.value) shown.value = held
      if (!held.hasHistory) held.history(() => room.value === held && (shown.value = held))
    },
    { immediate: true },
  )

  // A room in which nothing has been said may be in no listing.
  watch(chat.isListed, (isListed) => {
    if (isListed && !chat.get(roomId())) chat.create(room.value?.roster.id)
  })

  return { room, shown }
}
