import { chooseFile } from '../device/choose-file'
import { service } from '../kernel/service'
import { FILES_CONSTANTS } from './files-constants'

const { IMAGE, VIDEO, IMAGE_OR_VIDEO } = FILES_CONSTANTS.type
const accept = ({ extensions }: { extensions: string[] }) => extensions.join()

/** Pictures and videos, taken now or from the phone's gallery. Each gives nothing when the user leaves. */
export const AppCamera = service('AppCamera', () => ({
  /** With the camera at the back, or the one in front for a portrait. */
  getPictureCamera: (camera: 'environment' | 'user' = 'environment') =>
    chooseFile({ accept: 'image/*', capture: camera }),
  getVideoCamera: () => chooseFile({ accept: 'video/*', capture: 'environment' }),
  getPictureGallery: () => chooseFile({ accept: accept(IMAGE) }),
  getVideoGallery: () => chooseFile({ accept: accept(VIDEO) }),
  getAllMediaGallery: () => chooseFile({ accept: accept(IMAGE_OR_VIDEO) }),
}))
