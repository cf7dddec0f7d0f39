import { markRaw } from 'vue'
import { awaitedFormat } from './encode-picture'
import { mimeTypes } from './mime-types'

/** A file of the device on its way to the files service. */
export interface FileObject {
  file: File
  /** With its dot, in lower case; empty when the file has none. */
  extension: string
  mimeType: string
  /** Without the extension. */
  name: string
  /** The folder at the files service, with "/" between levels; "/" when it is left out. */
  filesPath?: string
  /** "PUBLIC" for files that are shown without a session. */
  privacy?: string
  /** Whoever wants to give the upload up puts one in, and calls its `abort`. */
  timeout?: AbortController
}

/** ".jpg" of "Photo.JPG"; nothing when the name has none. */
export const extensionOf = (name: string) => /\.[a-z0-9]+$/i.exec(name)?.[0].toLowerCase() ?? ''

export const mimeTypeOf = (extension: string) => mimeTypes[extension] ?? 'application/octet-stream'

/** Files of one name do not take each other's place at the service. */
export const generateFileName = (name?: string) => `${Date.now()}-${name || 'file'}`

/** The kind of a file, as its name tells it. */
export function kindOf({ name }: File) {
  const extension = extensionOf(name)
  return { extension, mimeType: mimeTypeOf(extension) }
}

export function buildFileObject(file: File): FileObject {
  const own = kindOf(file)
  const { extension, mimeType } = awaitedFormat(file) ?? own
  return {
    file: markRaw(file),
    extension,
    mimeType,
    name: generateFileName(file.name.slice(0, file.name.length - own.extension.length)),
  }
}
