import { chooseFile } from '../device/choose-file'
import { service } from '../kernel/service'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { APP_CAMERA_CONSTANTS, type PictureOptions } from './app-camera-constants'
import { encodeLater } from './encode-picture'
import { FILES_CONSTANTS } from './files-constants'

const { IMAGE, VIDEO, IMAGE_OR_VIDEO } = FILES_CONSTANTS.type
const { camera, gallery } = APP_CAMERA_CONSTANTS.mobile
const accept = ({ extensions }: { extensions: string[] }) => extensions.join()

/** A camera that fails hands over a file without content. */
async function capture(...ways: Parameters<typeof chooseFile>) {
  const file = await chooseFile(...ways)
  if (file?.size !== 0) return file
  FeedbackNotifications().warning('FILE_NOT_ALLOWED')
  return undefined
}

async function capturePicture(options: PictureOptions, ...ways: Parameters<typeof chooseFile>) {
  const file = await capture(...ways)
  return file && encodeLater(file, options)
}

/**
 * Pictures and videos, taken now or from the phone's gallery. Each gives nothing when the user leaves,
 * and when no usable file comes of it, which the user is told.
 */
export const AppCamera = service('AppCamera', () => ({
  /** With the camera at the back, or the one in front for a portrait. */
  getPictureCamera: (
    cameraDirection: 'environment' | 'user' = 'environment',
    options = camera.picture,
  ) => capturePicture(options, { accept: 'image/*', capture: cameraDirection }),
  getVideoCamera: () => capture({ accept: 'video/*', capture: 'environment' }),
  getPictureGallery: () => capturePicture(gallery.picture, { accept: accept(IMAGE) }),
  getVideoGallery: () => capture({ accept: accept(VIDEO) }),
  getAllMediaGallery: () => capture({ accept: accept(IMAGE_OR_VIDEO) }),
}))
