import { markRaw } from 'vue'
import type { ExamQuestion } from '@/_core/data/records/exam'
import { encodeIfMarked } from '@/_core/files/encode-picture'
import { extensionOf } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { folderPath } from '@/_core/files/folder-path'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { createLifetime, type Lifetime } from '@/_core/kernel/lifetime'
import { stripTags } from '@/_core/markup/strip-tags'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import type { Answer } from './answers'

/** Returns [".pdf", ".doc"] for a question that allows "pdf; .DOC", or undefined if it allows any file. */
export function allowedExtensions({ allowedExtensions }: ExamQuestion) {
  const names = (allowedExtensions ?? '').split(';').map((name) => name.trim().replace(/^\./, ''))
  const extensions = names.filter(Boolean).map((name) => `.${name.toLowerCase()}`)
  return extensions.length === 0 || extensions.includes('.*') ? undefined : extensions
}

/** Returns the folder for the uploaded answers of an exam. Removes HTML from the names. */
export const folderOf = (...names: string[]) =>
  folderPath('Cavora', ...names.map((name) => stripTags(name)))

/** Uploads a file and adds it to its answer, even if the learner opens another question meanwhile. */
export async function handleMediaSelection(
  answer: Answer,
  chosen: File,
  filesPath: string,
  owner: Lifetime,
) {
  const life = createLifetime(owner)
  const timeout = new AbortController()
  life.onEnd(() => timeout.abort())
  const { upload: before } = answer
  answer.upload = { file: markRaw(chosen), localProgress: 0, hasFailed: false, cancel: life.end }
  const { upload } = answer

  try {
    // Encode the file before checking its extension, because encoding can change the extension of a photo.
    const file = await encodeIfMarked(chosen, timeout.signal)
    if (allowedExtensions(answer.question)?.includes(extensionOf(file.name)) === false) {
      answer.upload = before
      return FeedbackNotifications().warning('EX_QUESTION_FILE_NOT_ALLOWED')
    }
    const records = await Files().upload(
      { ...Files().buildFileObject(file), filesPath, timeout },
      (percent) => (upload.localProgress = percent),
    )
    answer.ids.push(...records.map(({ id }) => id))
    answer.upload = undefined
  } catch (failure) {
    reportUnexpected(failure)
    if (life.isOver) answer.upload = undefined
    else upload.hasFailed = true
    if (owner.isOver) FeedbackNotifications().warning('EX_UPLOAD_STOPPED')
  }
}
