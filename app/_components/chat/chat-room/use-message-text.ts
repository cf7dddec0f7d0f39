import { computed, onScopeDispose, type Ref } from 'vue'
import type { ChatConversation } from '@/_core/chat/conversation'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** The text in the chat's message field. Sending clears the field only if there is a connection. */
export function useMessageText(
  room: Readonly<Ref<ChatConversation | undefined>>,
  scrollToEnd: () => void,
) {
  const message = computed({
    get: () => room.value?.draft ?? '',
    set(text) {
      if (room.value) room.value.draft = text
    },
  })
  const clear = () => void (message.value = '')
  // Discard a message that was not sent when the chat room closes.
  onScopeDispose(clear)

  function publish() {
    if (!room.value || !message.value.trim()) return
    const isSent = room.value.publish({ message: message.value }, scrollToEnd)
    if (!isSent) return FeedbackNotifications().error('CHAT.LIST.NOT_CONNECTED')
    clear()
    scrollToEnd()
  }

  function handleKeydown(event: KeyboardEvent) {
    // Ignore keys that compose a word, as in Japanese. On iOS, only the key code 229 identifies them.
    if (event.isComposing || event.keyCode === 229) return
    if (event.key !== 'Enter' && event.key !== 'Escape') return
    event.preventDefault()
    if (event.key === 'Enter') publish()
    else clear()
  }

  return { message, publish, handleKeydown }
}
