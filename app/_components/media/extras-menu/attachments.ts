import { markRaw } from 'vue'
import { APP } from '@/_core/config/app'
import type { FileRecord } from '@/_core/data/records/file-record'
import type { FileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { FILES_CONSTANTS } from '@/_core/files/files-constants'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { isRecord } from '@/_core/kernel/fields'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { type FileSourceName, fileSources } from './file-sources'

/** A file that the user attaches. Once uploaded, it has the fields of its file record, ready to be sent. */
export interface AttachmentUpload extends Partial<FileRecord> {
  fileId?: number
  isUploaded?: boolean
  /** The title and description that the user has entered, in forms that ask for them. */
  content?: { title: string; description: string }
  /** The progress of the upload in percent. Removed two seconds after the upload has ended. */
  progress?: number
  /** Whether the file is highlighted, to draw the user's attention to it. This lasts only a moment. */
  hasHighlight?: boolean
  /** Aborts the upload. Removed once the file is uploaded. */
  timeout?: AbortController
}

/**
 * Lets the user choose a file, adds it at the top of the list and starts its upload. If the upload fails,
 * the file is removed from the list and the user sees an error. Returns the new items of the list.
 */
export async function attachFiles(
  source: FileSourceName,
  files: AttachmentUpload[],
  filesPath = APP.filesPath,
) {
  const chosen = await fileSources[source].choose().catch(warnIfNotAllowed)
  return chosen.map((file) => upload({ ...file, filesPath }, files))
}

function warnIfNotAllowed(refusal: unknown): FileObject[] {
  const isKnown = isRecord(refusal) && refusal.status === FILES_CONSTANTS.error.NOT_ALLOWED
  if (!isKnown) throw refusal
  FeedbackNotifications().warning('FILE_NOT_ALLOWED')
  return []
}

function upload(file: FileObject, files: AttachmentUpload[]): AttachmentUpload {
  const timeout = markRaw(new AbortController())
  files.unshift({ filename: file.name, extension: file.extension, progress: 0, timeout })
  // Read the new item from the reactive list: changes to the original object would not update the screen.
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
      reportUnexpected(failure)
      removeFile(files, item)
      // Show no error for status 0: the device is offline, which the user has already been told.
      const isOffline = isRecord(failure) && failure.status === 0
      if (!isOffline) FeedbackNotifications().error('FEEDBACK_REQUEST_ERROR')
    })
  return item
}

const uploadQueue = (files: AttachmentUpload[]) => files.filter((file) => !file.isUploaded)

/** Whether any file is still uploading. Until then, a form with these files must not be sent. */
export const isUploading = (files: AttachmentUpload[]) => uploadQueue(files).length > 0

/** Highlights the files that are still uploading, so that users see what they have to wait for. */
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
