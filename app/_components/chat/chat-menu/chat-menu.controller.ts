import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { Chat } from '@/_core/chat/chat'
import type { ChatConversation } from '@/_core/chat/conversation'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'

export interface ChatMenuInputs {
  /** Handles a tap on a conversation. Without this function, the conversation opens in a floating window. */
  onClick?: (chat: ChatConversation) => void
}

/** The time after the last keystroke before the search starts, in milliseconds. */
const searchDelay = 500

export function ChatMenuComponentController(inputs: ChatMenuInputs) {
  const chat = Chat()
  const text = ref('')
  /** The text to search for. It takes the value of `text` once the user stops typing. */
  const query = ref('')
  const results = shallowRef<ChatConversation[]>([])
  const isPending = ref(false)
  const keystrokes = useLifetime()
  const searches = useLifetime()

  watch(text, async () => {
    const keystroke = keystrokes.renew()
    await pause(searchDelay)
    if (!keystroke.isOver) query.value = text.value
  })

  // Search again when the chat has reset its data: that also discards the results and any running search.
  watch([query, chat.isListed], () => {
    const search = searches.renew()
    isPending.value = Boolean(query.value)
    if (!query.value) return void (results.value = [])
    chat.search({ query: query.value }, (found) => {
      if (search.isOver) return
      results.value = found
      isPending.value = false
    })
  })

  const reset = () => void (text.value = query.value = '')

  function open(conversation: ChatConversation) {
    if (inputs.onClick) return inputs.onClick(conversation)
    chat.addWindow(conversation.roomId)
    reset()
  }

  return reactive({
    text,
    results,
    isPending,
    isSearching: computed(() => Boolean(query.value)),
    chats: chat.get(),
    search: () => void (query.value = text.value),
    reset,
    open,
    openResult: (result: ChatConversation) =>
      chat.create(result, (conversation) => conversation && open(conversation)),
  })
}
