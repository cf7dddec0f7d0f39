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
  /** For folders only: the path of the folder. */
  path: string
  /** For files only: the folder that contains the file. */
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
  /** The course steps that share the file. */
  steps: StepSummary[]
  /** The roles that may add items to the folder. */
  writeRoles: { id: Id }[]
}>
