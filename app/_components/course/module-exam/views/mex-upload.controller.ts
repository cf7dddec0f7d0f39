import { AppCamera } from '@/_core/files/app-camera'
import { Files } from '@/_core/files/files'
import { isRecord } from '@/_core/kernel/fields'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import type { Answer } from '../answers'
import type { ModuleExam } from '../module-exam'
import { allowedExtensions } from '../upload'

/** The ways to add a file to an answer. Their names are also translation keys. */
const fileSources = {
  CAPTURE_IMAGE(extensions?: string[]) {
    // Encode the photo in a format that the question accepts.
    const encodingType =
      extensions?.includes('.png') && !extensions.includes('.jpg') ? 'PNG' : 'JPEG'
    return AppCamera().getPictureCamera('environment', { encodingType, quality: 100 })
  },
  CAPTURE_VIDEO: () => AppCamera().getVideoCamera(),
  IMAGE_OR_VIDEO: () => AppCamera().getAllMediaGallery(),
  async FILE(extensions?: string[]) {
    const uploadOptions = { type: extensions && { name: 'OTHER', extensions } }
    const [chosen] = await Files().open(uploadOptions)
    return chosen?.file
  },
}
type FileSource = keyof typeof fileSources

const sourcesByType = {
  IMAGE: ['CAPTURE_IMAGE'],
  VIDEO: ['CAPTURE_VIDEO'],
  IMAGE_OR_VIDEO: ['CAPTURE_IMAGE', 'CAPTURE_VIDEO', 'IMAGE_OR_VIDEO'],
  OTHER: ['FILE'],
} satisfies Record<string, FileSource[]>

const formatExtensions = (extensions: string[]) =>
  extensions.map((extension) => extension.slice(1)).join(', ')

export function MexUploadController(exam: ModuleExam, answer: Answer) {
  const contentType = answer.question.contentType ?? 'OTHER'
  const extensions = allowedExtensions(answer.question)

  return {
    buttons: sourcesByType[contentType] as FileSource[],
    extensions: extensions && formatExtensions(extensions),

    async choose(source: FileSource) {
      try {
        const file = await fileSources[source](extensions)
        if (file) await exam.upload(answer, file)
      } catch (refusal) {
        if (!isRecord(refusal)) throw refusal
        FeedbackNotifications().warning('EX_QUESTION_FILE_NOT_ALLOWED')
      }
    },
    retryUpload: () => exam.upload(answer, answer.upload!.file),
  }
}
