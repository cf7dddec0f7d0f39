import { APP } from '../config/app'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { Files } from '../files/files'
import { service } from '../kernel/service'

/**
 * A new profile picture that is being selected. The screen shows `base64`, or else `url`, or else `current`.
 */
export interface ProfileImageSelection {
  type: number
  /** The URL of the profile's current picture. */
  current?: string
  /** The picture that was taken or chosen, and a URL that shows it. */
  file?: File
  url?: string
  /** The cropped picture, as a data URL. */
  base64?: string
  isCroppable: boolean
}

export const SettingsImage = service('SettingsImage', () => ({
  /** Uploads the cropped picture, which is a PNG, or the file itself if there is none. */
  upload({ type, file, base64 }: ProfileImageSelection, onUpdate?: (percent: number) => void) {
    const name = type === SETTINGS_CONSTANTS.imageTypeAvatar ? 'Avatar' : 'Cover'
    const described = Files().buildFileObject(file && !base64 ? file : new File([], 'crop.png'))
    // There is no "/" between the two, because the pictures of all members are in a folder with this name.
    return Files().upload({ ...described, name, filesPath: APP.filesPath + name }, onUpdate, base64)
  },
}))
