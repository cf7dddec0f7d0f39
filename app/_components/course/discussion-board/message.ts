import { computed, reactive, ref, watch } from 'vue'
import { useDraft } from '@/_core/drafts/use-draft'
import { userService } from '@/_core/session/session-lifetime'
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

/** By draft. Who closes the board and opens it again finds there what is being sent. */
const OnTheirWay = userService('MessagesOnTheirWay', () => new Map<string, Promise<unknown>>())

/**
 * Stays until it was sent or given up, also when the board is closed or the app ends. It begins with
 * the text that is there already, if any. `show` is for what has arrived, on each board that waits.
 */
export function useMessage<Sent>(
  draftName: string,
  send: (text: string) => Promise<Sent>,
  show: (sent: Sent, text: string) => unknown,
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

  async function waitFor(sending: Promise<Sent>) {
    isSending.value = true
    try {
      await show(await sending, draft.value)
      cancel()
    } finally {
      isSending.value = false
    }
  }

  const onTheirWay = OnTheirWay()
  const earlier = onTheirWay.get(draftName) as Promise<Sent> | undefined
  // Whoever has sent it tells of a failure.
  if (earlier) waitFor(earlier).catch(() => undefined)

  async function sendText() {
    if (!canSend.value) return
    const sending = send(draft.value)
    onTheirWay.set(draftName, sending)
    try {
      await waitFor(sending)
    } catch {
      FeedbackNotifications().error(failureText())
    } finally {
      onTheirWay.delete(draftName)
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
