import { AppCamera } from '@/_core/files/app-camera'
import type { FileObject } from '@/_core/files/file-object'
import { Files } from '@/_core/files/files'
import { FILES_CONSTANTS, type FileTypeName } from '@/_core/files/files-constants'

interface FileSource {
  /** The translation key of the menu entry's label. */
  text: string
  icon: string
  /** Lets the user choose files. Rejects if their type is not allowed, as `Files().open()` does. */
  choose(): Promise<FileObject[]>
}

const open = (type?: FileTypeName) => () => Files().open({ type })

const getMobileMedia = (kind: 'IMAGE' | 'VIDEO') => async () => {
  const { getPictureCamera, getVideoCamera } = AppCamera()
  const file = await (kind === 'IMAGE' ? getPictureCamera() : getVideoCamera())
  if (!file) return []
  if (Files().isFileAllowed(file, { type: 'IMAGE_OR_VIDEO' }))
    return [Files().buildFileObject(file)]
  throw { status: FILES_CONSTANTS.error.NOT_ALLOWED }
}

const imageOrVideo = { text: 'IMAGE_OR_VIDEO', icon: 'fa-photo', choose: open('IMAGE_OR_VIDEO') }

/** The ways to choose or record a file, in the order of the menu. */
export const fileSources = {
  MOBILE_IMAGE: { text: 'TAKE_PICTURE', icon: 'fa-camera', choose: getMobileMedia('IMAGE') },
  WEB_IMAGE: { text: 'IMAGE', icon: 'fa-image', choose: open('IMAGE') },
  MOBILE_VIDEO: { text: 'RECORD_VIDEO', icon: 'fa-video-camera', choose: getMobileMedia('VIDEO') },
  WEB_VIDEO: { text: 'VIDEO', icon: 'fa-film', choose: open('VIDEO') },
  MOBILE_IMAGE_OR_VIDEO: imageOrVideo,
  WEB_IMAGE_OR_VIDEO: imageOrVideo,
  DOCUMENT: { text: 'DOCUMENT', icon: 'fa-file-text', choose: open('DOCUMENT') },
  FILE: { text: 'FILE', icon: 'fa-paperclip', choose: open() },
} satisfies Record<string, FileSource>

export type FileSourceName = keyof typeof fileSources
