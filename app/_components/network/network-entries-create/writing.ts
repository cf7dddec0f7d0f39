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

const blank = (): Writing => ({ body: '', attachments: [], states: [] })

/** It stays until it was sent or given up: any link on the screen leads away from the composer. */
export function useWriting(draftName: string) {
  const unsent = UnsentWritings()
  unsent[draftName] ??= blank()
  /** Shown until it has arrived. Who leaves and comes back meanwhile is at the next one. */
  const onItsWay = shallowRef<Writing>()
  const writing = computed(() => onItsWay.value ?? unsent[draftName]!)

  /** `publish` tells whether it has arrived; if not, it is there again. */
  async function send(publish: (writing: Writing) => Promise<boolean>) {
    const sent = (onItsWay.value = writing.value)
    unsent[draftName] = blank()
    const hasArrived = await publish(sent)
    if (!hasArrived) putBefore(unsent[draftName], sent)
    onItsWay.value = undefined
    return hasArrived
  }

  const removeState = (index: number) => void writing.value.states.splice(index, 1)

  /** Uploads that are under way are given up. */
  function empty() {
    const { attachments } = writing.value
    for (const file of [...attachments]) removeFile(attachments, file)
    Object.assign(writing.value, { body: '', states: [] })
  }
  return { writing, isSaving: computed(() => !!onItsWay.value), send, removeState, empty }
}

/** Something may have been written since. */
function putBefore(next: Writing, { body, attachments, states }: Writing) {
  next.body = [body, next.body].filter(Boolean).join('\n')
  next.attachments.push(...attachments)
  next.states.push(...states)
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
