import { computed, nextTick, reactive, ref, type Ref, watch } from 'vue'
import { listenToEntry } from '@/_core/data/social/entry-events'
import type { NetworkEntry } from '@/_core/data/social/types'
import { HANDLED } from '@/_core/kernel/events'
import { pause } from '@/_core/kernel/pause'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { useOpenState } from '../network-entries-create/open-state'
import { publish } from '../network-entries-create/publish'
import {
  filesPathOf,
  hasContent,
  useWriting,
  waitsForUploads,
} from '../network-entries-create/writing'

export function NetworkCommentsCreateDirectiveController(
  entry: () => NetworkEntry,
  isOpen: Ref<boolean>,
  field: Readonly<Ref<HTMLTextAreaElement | null>>,
) {
  const { writing: comment, removeState, empty } = useWriting(`entry-answer-${entry().token}`)
  const opening = useOpenState(isOpen)
  const isSaving = ref(false)

  const focus = () => field.value?.focus()
  watch(isOpen, (open) => open && nextTick(focus), { immediate: true })
  listenToEntry(
    'network:entries:comments:widget',
    () => entry().token,
    () => {
      focus()
      return HANDLED
    },
  )

  /** It stays open over whatever was written. */
  const toggleWidget = (open: boolean) => opening.toggleSoon(() => open || hasContent(comment))

  async function save() {
    if (isSaving.value || waitsForUploads(comment)) return
    if (!hasContent(comment)) return FeedbackNotifications().error('NETWORK_ENTRIES_NO_CONTENT')
    const { instancesId, token } = entry()
    isSaving.value = true
    const isSaved = await publish(comment, { mode: 'answer', instancesId, token })
    isSaving.value = false
    if (!isSaved) return
    empty()
    void toggleWidget(false)
  }

  return reactive({
    comment,
    removeState,
    opening,
    isSaving,
    filesPath: computed(() => filesPathOf(entry().instance)),
    toggleWidget,
    save,
    /** The keyboard goes with the focus. */
    hideKeyboard: () => pause(1000).then(() => field.value?.blur()),
  })
}
