import { Capacitor } from '@capacitor/core'
import { ENVIRONMENT } from '../config/environment'
import type { FileRecord } from '../data/records/file-record'
import { chooseFile } from '../device/choose-file'
import { http } from '../http/client'
import { aRecord } from '../http/expectations'
import { sessionService } from '../session/session-lifetime'
import { AppUpload } from './app-upload'
import { buildFileObject, extensionOf, type FileObject, generateFileName } from './file-object'
import { FILES_CONSTANTS, type FileTypeGroup, type FileTypeName } from './files-constants'
import { mimeTypes } from './mime-types'

export interface FileChoice {
  /**
   * The file types that the user can choose: the name of a known group, or a custom group. If absent, any
   * file is allowed.
   */
  type?: FileTypeName | FileTypeGroup
}

/** A file extension with its MIME type. The extension is in lower case and has its dot. */
interface FileTypeDescriptor {
  extension: string
  mimeType: string[]
}

const groupOf = ({ type }: FileChoice) =>
  typeof type === 'string' ? FILES_CONSTANTS.type[type] : type

/**
 * Returns the files that the phone's file picker offers: those with one of the extensions, or all files if an
 * extension is uncommon. Android has no MIME type for such an extension and would not offer its files. The
 * native shell even crashes if Android knows none of the extensions.
 */
const filesToOffer = (extensions: string[]) =>
  extensions.every((extension) => Object.hasOwn(mimeTypes, extension)) ? extensions.join() : '*/*'

export const Files = sessionService('Files', () => {
  const records = new Map<number, Promise<FileRecord>>()

  function read(id: number) {
    const answer = http
      .get(`${ENVIRONMENT.api.filesV1}/${id}`, { expects: aRecord<FileRecord>('id') })
      .then(({ data }) => data)
    records.set(id, answer)
    const forget = () => records.get(id) === answer && records.delete(id)
    // Don't keep the record after a failure, or if the video is still being encoded, so that the next call
    // loads it again.
    answer.then(({ status }) => status === 'ENCODING' && forget(), forget)
    return answer
  }

  const isFileAllowed = ({ name }: { name: string }, choice: FileChoice = {}) =>
    groupOf(choice)?.extensions.includes(extensionOf(name)) ?? true

  return {
    buildFileObject,
    generateFileName,
    isFileAllowed,

    /**
     * Returns the MIME types of file extensions: ["pdf"] gives { ".pdf": ... }. Unknown extensions are left
     * out.
     */
    getExtensions(extensions: string[]): Record<string, FileTypeDescriptor> {
      const known = extensions
        .map((extension) => extension.replace(/^\.?/, '.'))
        .filter((extension) => Object.hasOwn(mimeTypes, extension))
      return Object.fromEntries(
        known.map((extension) => [extension, { extension, mimeType: [mimeTypes[extension]!] }]),
      )
    },

    /**
     * Returns a URL with which the page can show a file of the device. The URL of a `File` must be revoked
     * after use.
     */
    resolveUrlFromFile: (file: File | string) =>
      typeof file === 'string' ? Capacitor.convertFileSrc(file) : URL.createObjectURL(file),

    /** Lets the user choose a file of any type. Returns undefined if they cancel. */
    openAny: () => chooseFile(),

    /** Returns the service's record of a stored file. It is loaded once, and again if `isFresh` is true. */
    get: (id: number, { isFresh = false } = {}) => (!isFresh && records.get(id)) || read(id),

    /**
     * Lets the user choose a file. Returns a list with that file, or an empty list if the user cancels.
     * Rejects a file of another type with the status `NOT_ALLOWED`.
     */
    async open(choice: FileChoice = {}): Promise<FileObject[]> {
      const group = groupOf(choice)
      const file = await chooseFile({ accept: group && filesToOffer(group.extensions) })
      if (!file) return []
      if (isFileAllowed(file, choice)) return [buildFileObject(file)]
      const error = 'Files.open(): The file selected is not allowed'
      throw { status: FILES_CONSTANTS.error.NOT_ALLOWED, error }
    },

    /**
     * Uploads a file. If `fileBase64` is given, a data URL such as that of a cropped picture, its content is
     * sent instead. Returns the records of the stored files. `onUpdate` is called with the progress in whole
     * percents.
     */
    upload(file: FileObject, onUpdate?: (percent: number) => void, fileBase64?: string) {
      const { filesPath = '/', privacy } = file
      const place = new URLSearchParams({ path: filesPath, ...(privacy && { privacy }) })
      const url = `${ENVIRONMENT.api.filesV2}/files?${place}`
      return AppUpload().upload({ ...file, url, base64Data: fileBase64 }, onUpdate)
    },
  }
})
