import { computed, reactive, ref, watch } from 'vue'
import { useDraft } from '@/_core/drafts/use-draft'
import { sessionService } from '@/_core/session/session-lifetime'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** A message for the discussion board that the user is writing or editing. */
export interface Message {
  text: string
  readonly isOpen: boolean
  readonly isSending: boolean
  /**
   * Whether the message can be sent now. False while it is being sent, and if an edit has left an existing
   * message empty.
   */
  readonly canSend: boolean
  /**
   * Whether the user has just opened the form, which then takes the focus. False if the form opened by itself
   * to show a restored draft.
   */
  readonly isNew: boolean
  open(): void
  cancel(): void
  send(): Promise<void>
}

/**
 * The requests that are still sending a message, by the name of its draft. A reopened board waits for them,
 * too.
 */
const PendingMessages = sessionService('PendingMessages', () => new Map<string, Promise<unknown>>())

/**
 * Creates a message for the discussion board. Its draft is kept until the user sends or cancels it, even if
 * the app restarts. To edit an existing message, return its text from `initialText`. `onSent` is called with
 * the response once the message has been sent, even if the board was closed and reopened in the meantime.
 */
export function useMessage<Sent>(
  draftName: string,
  send: (text: string) => Promise<Sent>,
  onSent: (sent: Sent, text: string) => unknown,
  initialText = () => '',
): Message {
  const { draft, drop } = useDraft(draftName, '')
  const hasDraft = () => !['', initialText()].includes(draft.value)
  const isOpen = ref(hasDraft())
  watch(draft, () => (isOpen.value ||= hasDraft()))
  const isSending = ref(false)
  const isNew = ref(false)
  const canSend = computed(() => !isSending.value && (!initialText() || !!draft.value.trim()))

  function open() {
    draft.value = initialText()
    isOpen.value = isNew.value = true
  }

  function cancel() {
    isOpen.value = false
    drop()
  }

  async function waitFor(sending: Promise<Sent>) {
    isSending.value = true
    try {
      await onSent(await sending, draft.value)
      cancel()
    } finally {
      isSending.value = false
    }
  }

  const pendingMessages = PendingMessages()
  const earlierRequest = pendingMessages.get(draftName) as Promise<Sent> | undefined
  // Ignore a failure of the request that an earlier call of `sendText` has started, because that call reports
  // the failure.
  if (earlierRequest) waitFor(earlierRequest).catch(() => undefined)

  async function sendText() {
    if (!canSend.value) return
    const sending = send(draft.value)
    pendingMessages.set(draftName, sending)
    try {
      await waitFor(sending)
    } catch (failure) {
      FeedbackNotifications().error(failureText(failure))
    } finally {
      pendingMessages.delete(draftName)
    }
  }

  return reactive({
    text: draft,
    isOpen,
    isSending,
    canSend,
    isNew,
    open,
    cancel,
    send: sendText,
  })
}
