import { markRaw } from 'vue'
import { targetFormat } from './encode-picture'
import { mimeTypes } from './mime-types'

/** A file on the device that is to be uploaded to the files service. */
export interface FileObject {
  file: File
  /** The extension of the file in lower case and with its dot, such as ".jpg". Empty if the file has none. */
  extension: string
  mimeType: string
  /** The name of the file without its extension. */
  name: string
  /** The folder for the file at the files service, with "/" between levels. By default "/". */
  filesPath?: string
  /** Who can open the file. "PUBLIC" means that it can be shown without a session. */
  privacy?: string
  /** Pass a controller to be able to cancel the upload: its method `abort` does so. */
  timeout?: AbortController
}

/**
 * Returns the extension of a file name in lower case: ".jpg" for "Photo.JPG", and an empty string if there is
 * none.
 */
export const extensionOf = (name: string) => /\.[a-z0-9]+$/i.exec(name)?.[0].toLowerCase() ?? ''

/** The MIME type of files whose type is unknown. */
export const unknownType = 'application/octet-stream'

export const mimeTypeOf = (extension: string) => mimeTypes[extension] ?? unknownType

/**
 * Adds a timestamp to the name of a file, so that files with the same name do not replace each other at the
 * service.
 */
export const generateFileName = (name?: string) => `${Date.now()}-${name || 'file'}`

/** Returns the extension and the MIME type of a file, according to its name. */
export function kindOf({ name }: File) {
  const extension = extensionOf(name)
  return { extension, mimeType: mimeTypeOf(extension) }
}

export function buildFileObject(file: File): FileObject {
  const own = kindOf(file)
  const { extension, mimeType } = targetFormat(file) ?? own
  return {
    file: markRaw(file),
    extension,
    mimeType,
    name: generateFileName(file.name.slice(0, file.name.length - own.extension.length)),
  }
}
