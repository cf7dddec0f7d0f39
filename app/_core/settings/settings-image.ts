import { APP } from '../config/app'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { Files } from '../files/files'
import { service } from '../kernel/service'

/**
 * A new profile picture that the user is selecting. The screen shows the cropped picture (`base64`), or else
 * the chosen one (`url`), or else the current one.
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
  /** Uploads the cropped profile picture, which is a PNG, or the chosen file if it was not cropped. */
  upload({ type, file, base64 }: ProfileImageSelection, onUpdate?: (percent: number) => void) {
    const name = type === SETTINGS_CONSTANTS.imageTypeAvatar ? 'Avatar' : 'Cover'
    const described = Files().buildFileObject(file && !base64 ? file : new File([], 'crop.png'))
    // Don't add a "/" between the two parts of the path. They are the name of one folder, which contains the
    // pictures of all members.
    return Files().upload({ ...described, name, filesPath: APP.filesPath + name }, onUpdate, base64)
  },
}))
