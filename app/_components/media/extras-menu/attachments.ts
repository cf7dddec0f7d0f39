import { markRaw } from 'vue'
import { APP } from '@/_core/config/app'
import type { FileRecord } from '@/_core/data/records/file-record'
import type { FileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { FILES_CONSTANTS } from '@/_core/files/files-constants'
import { isRecord } from '@/_core/kernel/fields'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { type WayName, ways } from './ways'

/** A file that the user attaches to something: once it is uploaded, its record, ready to be sent. */
export interface AttachmentUpload extends Partial<FileRecord> {
  fileId?: number
  isUploaded?: boolean
  /** What the user says about it, where that is asked for. */
  content?: { title: string; description: string }
  /** In percent; it goes soon after the end. */
  progress?: number
  /** For a moment, to draw the eye to it. */
  hasHighlight?: boolean
  /** Gives the upload up; it goes with the end. */
  timeout?: AbortController
}

/**
 * Lets the user choose a file, and uploads it at once: it stands first in the list while it does. One
 * that does not arrive leaves the list again, and the user is told. Gives what is new in the list.
 */
export async function attachFiles(
  way: WayName,
  files: AttachmentUpload[],
  filesPath = APP.filesPath,
) {
  const chosen = await ways[way].choose().catch(refuse)
  return chosen.map((file) => upload({ ...file, filesPath }, files))
}

function refuse(refusal: unknown): FileObject[] {
  const isKnown = isRecord(refusal) && refusal.status === FILES_CONSTANTS.error.NOT_ALLOWED
  if (!isKnown) throw refusal
  FeedbackNotifications().warning('FILE_NOT_ALLOWED')
  return []
}

function upload(file: FileObject, files: AttachmentUpload[]): AttachmentUpload {
  const timeout = markRaw(new AbortController())
  files.unshift({ filename: file.name, extension: file.extension, progress: 0, timeout })
  // As the list gives it: a change of it is seen on the screen.
  const item = files[0]!
  highlight(item)

  Files()
    .upload({ ...file, timeout }, (percent) => (item.progress = percent))
    .then(([record]) => {
      Object.assign(item, record, { fileId: record!.id, isUploaded: true, progress: 100 })
      delete item.timeout
      setTimeout(() => delete item.progress, 2000)
    })
    .catch((failure: unknown) => {
      if (timeout.signal.aborted) return
      removeFile(files, item)
      // Off line, the user has been told.
      const isTold = isRecord(failure) && failure.status === 0
      if (!isTold) FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR')
    })
  return item
}

/** Those that are still on their way. */
const uploadQueue = (files: AttachmentUpload[]) => files.filter((file) => !file.isUploaded)

/** Until they have arrived, nothing that they belong to can be sent. */
export const isUploading = (files: AttachmentUpload[]) => uploadQueue(files).length > 0

/** Shows the user what they have to wait for. */
export const highlightFiles = (files: AttachmentUpload[]) => uploadQueue(files).forEach(highlight)

function highlight(file: AttachmentUpload) {
  file.hasHighlight = true
  setTimeout(() => delete file.hasHighlight, 1500)
}

export function removeFile(files: AttachmentUpload[], file: AttachmentUpload) {
  file.timeout?.abort()
  const index = files.indexOf(file)
  if (index >= 0) files.splice(index, 1)
}
