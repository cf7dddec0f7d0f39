import { reactive } from 'vue'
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
import { userService } from '@/_core/session/session-lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** What is being written: an entry, a comment or the words to a repost. */
export interface Writing {
  body: string
  attachments: AttachmentUpload[]
  states: AppStateLink[]
}

/** By composer. In memory only: what is meant for a closed network is not left on the device. */
const UnsentWritings = userService('UnsentWritings', () => reactive<Record<string, Writing>>({}))

/** It stays until it was sent or given up: any link on the screen leads away from the composer. */
export function useWriting(draftName: string) {
  const unsent = UnsentWritings()
  unsent[draftName] ??= { body: '', attachments: [], states: [] }
  const writing = unsent[draftName]

  const removeState = (index: number) => void writing.states.splice(index, 1)

  /** Uploads that are under way are given up. */
  function empty() {
    for (const file of [...writing.attachments]) removeFile(writing.attachments, file)
    writing.states = []
    writing.body = ''
  }
  return { writing, removeState, empty }
}

export const hasContent = ({ body, attachments, states }: Writing) =>
  body.trim() !== '' || attachments.length > 0 || states.length > 0

/** Whether files are still on their way; if so, the user is shown which. */
export function waitsForUploads({ attachments }: Writing) {
  if (!isUploading(attachments)) return false
  FeedbackNotifications().error('NETWORK_ENTRIES_IS_UPLOADING')
  highlightFiles(attachments)
  return true
}

const isForService = (field: string) => field !== 'progress' && field !== 'hasHighlight'

/** The service is sent the files' own records, and answers each within an attachment. */
export const fieldsToSend = ({ body, attachments, states }: Writing): object => ({
  body: body || undefined,
  attachments: attachments.map((file) => pickFields(file, isForService)),
  states,
})

/** The folder for what is uploaded to a network. */
export const filesPathOf = (network: Maybe<Optional<{ name: string; slug: string }>>) =>
  [APP.filesPath, scope.hub?.slug, network?.name || network?.slug].filter(Boolean).join('/')
