import { computed, reactive, shallowRef } from 'vue'
import {
  type AttachmentUpload,
  highlightFiles,
  isUploading,
  removeFile,
} from '@/_components/media/extras-menu/attachments'
import { APP } from '@/_core/config/app'
import type { AppStateLink } from '@/_core/data/records/app-state-link'
import { pickFields } from '@/_core/kernel/fields'
import type { Maybe, Optional } from '@/_core/kernel/optional'
import { scope } from '@/_core/kernel/scope'
import { sessionService } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** The draft of an entry, a comment or a repost. */
export interface ComposerDraft {
  body: string
  attachments: AttachmentUpload[]
  states: AppStateLink[]
}

/** The drafts by name. Kept in memory only: texts for a private network must not be stored on the device. */
const UnsentDrafts = sessionService('UnsentDrafts', () =>
  reactive<Record<string, ComposerDraft>>({}),
)

const emptyDraft = (): ComposerDraft => ({ body: '', attachments: [], states: [] })

/**
 * Returns a composer's draft. It is kept until it is sent or cancelled, even if the user leaves the screen.
 */
export function useComposerDraft(draftName: string) {
  const unsent = UnsentDrafts()
  unsent[draftName] ??= emptyDraft()
  /**
   * The draft that is being sent. The composer shows it until the response arrives. A composer that opens in
   * the meantime begins with an empty draft.
   */
  const draftBeingSent = shallowRef<ComposerDraft>()
  const draft = computed(() => draftBeingSent.value ?? unsent[draftName]!)

  /** Sends the draft. `publish` returns whether the draft was saved. If not, the composer shows it again. */
  async function send(publish: (draft: ComposerDraft) => Promise<boolean>) {
    const sent = (draftBeingSent.value = draft.value)
    unsent[draftName] = emptyDraft()
    const isSaved = await publish(sent)
    if (!isSaved) restoreUnsent(unsent[draftName], sent)
    draftBeingSent.value = undefined
    return isSaved
  }

  const removeState = (index: number) => void draft.value.states.splice(index, 1)

  /** Clears the draft and aborts its uploads. */
  function clearDraft() {
    const { attachments } = draft.value
    for (const file of [...attachments]) removeFile(attachments, file)
    Object.assign(draft.value, { body: '', states: [] })
  }
  return { draft, isSaving: computed(() => !!draftBeingSent.value), send, removeState, clearDraft }
}

/**
 * Puts a draft that could not be sent back into the composer, before anything that the user has written
 * since.
 */
function restoreUnsent(next: ComposerDraft, { body, attachments, states }: ComposerDraft) {
  next.body = [body, next.body].filter(Boolean).join('\n')
  next.attachments.push(...attachments)
  next.states.push(...states)
}

export const hasContent = ({ body, attachments, states }: ComposerDraft) =>
  body.trim() !== '' || attachments.length > 0 || states.length > 0

/** Returns whether files are still uploading. If so, shows an error and highlights those files. */
export function warnIfUploading({ attachments }: ComposerDraft) {
  if (!isUploading(attachments)) return false
  FeedbackNotifications().error('NETWORK_ENTRIES_IS_UPLOADING')
  highlightFiles(attachments)
  return true
}

const isForService = (field: string) => field !== 'progress' && field !== 'hasHighlight'

/**
 * Returns the fields of a draft as the service expects them. Each attachment is a plain file record, although
 * the service's responses wrap that record in another object.
 */
export const fieldsToSend = ({ body, attachments, states }: ComposerDraft): object => ({
  body: body || undefined,
  attachments: attachments.map((file) => pickFields(file, isForService)),
  states,
})

/** Returns the folder for uploads to a network. */
export const filesPathOf = (network: Maybe<Optional<{ name: string; slug: string }>>) =>
  [APP.filesPath, scope.hub?.slug, network?.name || network?.slug].filter(Boolean).join('/')
