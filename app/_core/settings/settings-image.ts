import { APP } from '../config/app'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import { Files } from '../files/files'
import { service } from '../kernel/service'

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
  /** Stores the crop, which is a PNG, or without one the file. */
  upload({ type, file, base64 }: ProfileImageSelection, onUpdate?: (percent: number) => void) {
    const name = type === SETTINGS_CONSTANTS.imageTypeAvatar ? 'Avatar' : 'Cover'
    const described = Files().buildFileObject(file && !base64 ? file : new File([], 'crop.png'))
    // No "/" between the two: that is where the pictures of all members lie.
    return Files().upload({ ...described, name, filesPath: APP.filesPath + name }, onUpdate, base64)
  },
}))
