import { hasShell } from '../device/shell'
import { service } from '../kernel/service'
import { extensionOf } from './file-object'
import { saveInBrowser } from './save-in-browser'

/** A file at the files service, with the name for its copy on the phone. */
interface StoredFile {
  id: number
  filename: string
  extension: string
}

type Update = (percent: number) => void

const loadPhone = () => import('./phone-library')

/**
 * Returns a safe name for the copy of a file. It contains the id, which distinguishes files that have the
 * same name.
 */
function copyName({ id, filename, extension }: StoredFile) {
  const name = filename.replace(/[^a-z0-9]/gi, '-').toLowerCase()
  return `${name.slice(0, 100)}-${id}${extensionOf(extension)}`
}

/**
 * Stores copies of the service's files on the phone, and finds and opens them. A browser saves them among its
 * downloads, where the app cannot find or open them.
 */
export const DeviceLibrary = service('DeviceLibrary', () => ({
  /** Returns the path of a file's copy on the phone, or undefined if there is none. */
  find: async (file: StoredFile) =>
    hasShell() ? (await loadPhone()).findCopy(copyName(file)) : undefined,

  /**
   * Stores a copy of the file from the given URL. `onPercent` is called with the progress in whole percents.
   * Returns the path of the copy on a phone. A failed download leaves no file behind.
   */
  download: async (file: StoredFile, address: string, onPercent?: Update) =>
    hasShell()
      ? (await loadPhone()).downloadCopy(copyName(file), address, onPercent)
      : saveInBrowser(file.filename + file.extension, address, onPercent),

  /** Opens the copy of a file in the phone's app for this type of file. */
  open: async (path: string, mimeType: string) => (await loadPhone()).openCopy(path, mimeType),
}))
