import { APP } from '../config/app'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { APP_CAMERA_CONSTANTS } from '../files/app-camera-constants'
import { encodePicture } from '../files/encode-picture'
import { Files } from '../files/files'
import { service } from '../kernel/service'
import { currentSession } from '../session/session-lifetime'

/** What the user has of a new picture so far. The last that is there is shown. */
export interface ProfileImageSelection {
  type: number
  /** The address of the picture that the profile has. */
  current?: string
  /** What was taken or chosen, and the address that shows it. */
  file?: File
  url?: string
  /** A crop, as a data address. */
  base64?: string
  isCroppable: boolean
}

export const SettingsImage = service('SettingsImage', () => ({
  /** Stores the crop, or without one the file; each as a PNG. */
  async upload(
    { type, file, base64 }: ProfileImageSelection,
    onUpdate?: (percent: number) => void,
  ) {
    const name = type === SETTINGS_CONSTANTS.imageTypeAvatar ? 'Avatar' : 'Cover'
    const { picture } = APP_CAMERA_CONSTANTS.mobile.gallery
    const session = currentSession()
    const png = file && !base64 ? await encodePicture(file, picture) : new File([], 'crop.png')
    // That takes seconds, and the next one on this phone must not send it as theirs.
    session.signal.throwIfAborted()
    const described = Files().buildFileObject(png)
    // No "/" between the two: that is where the pictures of all members lie.
    return Files().upload({ ...described, name, filesPath: APP.filesPath + name }, onUpdate, base64)
  },
}))
