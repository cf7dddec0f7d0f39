import { hasShell } from '../device/shell'
import { service } from '../kernel/service'
import { extensionOf } from './file-object'
import { saveInBrowser } from './save-in-browser'

/** A stored file, with the name that its copy will get. */
interface StoredFile {
  id: number
  filename: string
  extension: string
}

type Update = (percent: number) => void

const loadPhone = () => import('./phone-library')

/** Returns a safe file name. The id distinguishes files that have the same name. */
function copyName({ id, filename, extension }: StoredFile) {
  const name = filename.replace(/[^a-z0-9]/gi, '-').toLowerCase()
  return `${name.slice(0, 100)}-${id}${extensionOf(extension)}`
}

/**
 * Copies of stored files on the phone. A browser saves them among its downloads, where the app cannot find or
 * open them.
 */
export const DeviceLibrary = service('DeviceLibrary', () => ({
  /** Returns the path of the copy, if there is one. */
  find: async (file: StoredFile) =>
    hasShell() ? (await loadPhone()).findCopy(copyName(file)) : undefined,

  /**
   * Downloads the file from its URL. `onPercent` is called with whole percents. Returns the path of the copy
   * on a phone. A failed download leaves no file behind.
   */
  download: async (file: StoredFile, address: string, onPercent?: Update) =>
    hasShell()
      ? (await loadPhone()).downloadCopy(copyName(file), address, onPercent)
      : saveInBrowser(file.filename + file.extension, address, onPercent),

  /** Opens a copy in the phone's app for this type of file. */
  open: async (path: string, mimeType: string) => (await loadPhone()).openCopy(path, mimeType),
}))
