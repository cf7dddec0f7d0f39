import { computed, reactive, ref, watch } from 'vue'
import { useDraft } from '@/_core/drafts/use-draft'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** A text for the board while its author writes it. */
export interface Message {
  text: string
  readonly isOpen: boolean
  readonly isSending: boolean
  /** One that is there already does not become empty. */
  readonly canSend: boolean
  /** The user asked for it just now, and did not find it where it was left. */
  readonly isNew: boolean
  write(): void
  cancel(): void
  send(): Promise<void>
}

/**
 * Stays until it was sent or given up, also when the board is closed or the app ends. It begins with
 * the text that is there already, if any.
 */
export function useMessage(
  draftName: string,
  send: (text: string) => Promise<unknown>,
  firstText = () => '',
): Message {
  const { draft, drop } = useDraft(draftName, '')
  const isBegun = () => !['', firstText()].includes(draft.value)
  const isOpen = ref(isBegun())
  watch(draft, () => (isOpen.value ||= isBegun()))
  const isSending = ref(false)
  const isNew = ref(false)
  const canSend = computed(() => !isSending.value && (!firstText() || !!draft.value.trim()))

  function write() {
    draft.value = firstText()
    isOpen.value = isNew.value = true
  }

  function cancel() {
    isOpen.value = false
    drop()
  }

  async function sendText() {
    if (!canSend.value) return
    isSending.value = true
    try {
      await send(draft.value)
      cancel()
    } catch {
      FeedbackNotifications().error(failureText())
    } finally {
      isSending.value = false
    }
  }

  return reactive({
    text: draft,
    isOpen,
    isSending,
    canSend,
    isNew,
    write,
    cancel,
    send: sendText,
  })
}
