import { chooseFile } from '../device/choose-file'
import { service } from '../kernel/service'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { APP_CAMERA_CONSTANTS, type PictureOptions } from './app-camera-constants'
import { markForEncoding } from './encode-picture'
import { FILES_CONSTANTS } from './files-constants'

const { IMAGE, VIDEO, IMAGE_OR_VIDEO } = FILES_CONSTANTS.type
const { camera, gallery } = APP_CAMERA_CONSTANTS.mobile
const accept = ({ extensions }: { extensions: string[] }) => extensions.join()

/**
 * Returns the captured or chosen file. If it is empty, as after a failure of the camera, shows a message and
 * returns undefined.
 */
async function capture(...chooserOptions: Parameters<typeof chooseFile>) {
  const file = await chooseFile(...chooserOptions)
  if (file?.size !== 0) return file
  FeedbackNotifications().warning('FILE_NOT_ALLOWED')
  return undefined
}

async function capturePicture(
  options: PictureOptions,
  ...chooserOptions: Parameters<typeof chooseFile>
) {
  const file = await capture(...chooserOptions)
  return file && markForEncoding(file, options)
}

/**
 * Takes pictures and videos with the camera, or lets the user choose them from the phone's gallery. All
 * methods return undefined if the user cancels, or if the file is empty. In the second case, a message is
 * shown.
 */
export const AppCamera = service('AppCamera', () => ({
  /**
   * Takes a picture with the camera at the back, or with the one at the front if `cameraDirection` is "user".
   */
  getPictureCamera: (
    cameraDirection: 'environment' | 'user' = 'environment',
    options = camera.picture,
  ) => capturePicture(options, { accept: 'image/*', capture: cameraDirection }),
  getVideoCamera: () => capture({ accept: 'video/*', capture: 'environment' }),
  getPictureGallery: () => capturePicture(gallery.picture, { accept: accept(IMAGE) }),
  getVideoGallery: () => capture({ accept: accept(VIDEO) }),
  getAllMediaGallery: () => capture({ accept: accept(IMAGE_OR_VIDEO) }),
}))
