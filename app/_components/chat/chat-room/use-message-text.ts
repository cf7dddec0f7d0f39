import { ref, type ShallowRef, watch } from 'vue'
import type { ChatConversation } from '@/_core/chat/conversation'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

type Room = ShallowRef<ChatConversation | undefined>

/** The text that is being written. It leaves the field only when there is a connection to take it. */
export function useMessageText(room: Room, shown: Room, onStored: () => void) {
  const message = ref('')
  /** Sent, and not confirmed by the broker yet. */
  const underWay = new Set<{ text: string; by: ChatConversation }>()

  function publish() {
    const { value: by } = room
    if (!by || !message.value.trim()) return
    const sent = { text: message.value, by }
    const isSent = by.publish({ message: sent.text }, () => {
      underWay.delete(sent)
      onStored()
    })
    if (!isSent) return FeedbackNotifications().error('CHAT.LIST.NOT_CONNECTED')
    underWay.add(sent)
    message.value = ''
  }

  // A connection is lost a while before anybody knows. What went into it and is not in the history
  // afterwards comes back into the field.
  watch(shown, (now) => {
    const unconfirmed = [...underWay].filter(({ by }) => by !== now)
    for (const sent of unconfirmed) underWay.delete(sent)
    const lost = unconfirmed.filter(
      ({ text, by }) =>
        by.roomId === now?.roomId &&
        !now.messages.some(
          (one) => one.you && one.message === text && !by.messagesMap.has(one.token!),
        ),
    )
    message.value = [...lost.map(({ text }) => text), message.value].filter(Boolean).join('\n')
  })

  function handleKeydown(event: KeyboardEvent) {
    // The key belongs to the word that is being composed. On iOS only its code tells so.
    if (event.isComposing || event.keyCode === 229) return
    if (event.key !== 'Enter' && event.key !== 'Escape') return
    event.preventDefault()
    if (event.key === 'Enter') publish()
    else message.value = ''
  }

  return { message, publish, handleKeydown }
}
