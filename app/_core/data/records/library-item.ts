import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { StepSummary } from './course-step'
import type { FileRecord } from './file-record'
import type { HubTag } from './hub-tag'

/** A file or folder of a library. */
export type LibraryItem = {
  id: Id
  type: 'FILE' | 'FOLDER'
} & Optional<{
  slug: string
  /** The path of this folder in the library. Files don't have this field. */
  path: string
  /** The folder that contains this file. Folders don't have this field. */
  folder: Optional<{ path: string }>
  /**
   * Where the content of the item is: for "URL_BASED" on the website in `url`, for "FILE_BASED" in the stored
   * file with the id `fileId`.
   */
  libraryFileType: 'FILE_BASED' | 'URL_BASED'
  fileType: string
  fileId: number
  url: string
  files: FileRecord
  coverFileId: number
  doiName: string
  content: Optional<{ name: string; title: string; description: string; explanation: string }>
  tags: HubTag[]
  /** The course steps that offer this file to learners. */
  steps: StepSummary[]
  /** The roles whose members may add files and folders to this folder. */
  writeRoles: { id: Id }[]
}>
