import { hasShell } from '../device/shell'
import { service } from '../kernel/service'
import { extensionOf } from './file-object'
import { saveInBrowser } from './save-in-browser'

/** A stored file, by the name that its copy is to have. */
interface StoredFile {
  id: number
  filename: string
  extension: string
}

type Update = (percent: number) => void

const loadPhone = () => import('./phone-library')

/** A plain file name, whatever the file is called; the id parts those that are called alike. */
function copyName({ id, filename, extension }: StoredFile) {
  const name = filename.replace(/[^a-z0-9]/gi, '-').toLowerCase()
  return `${name.slice(0, 100)}-${id}${extensionOf(extension)}`
}

/** Copies of stored files on the phone. A browser has its own place for them: there is none to open. */
export const DeviceLibrary = service('DeviceLibrary', () => ({
  /** The copy's path, if there is one. */
  find: async (file: StoredFile) =>
    hasShell() ? (await loadPhone()).findCopy(copyName(file)) : undefined,

  /**
   * Fetches the file from its address; `onPercent` hears whole percents. Gives the path of the copy on
   * a phone. What fails leaves nothing behind.
   */
  download: async (file: StoredFile, address: string, onPercent?: Update) =>
    hasShell()
      ? (await loadPhone()).downloadCopy(copyName(file), address, onPercent)
      : saveInBrowser(file.filename + file.extension, address, onPercent),

  /** With the app that the phone has for the type. */
  open: async (path: string, mimeType: string) => (await loadPhone()).openCopy(path, mimeType),
}))
