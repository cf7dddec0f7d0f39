import type { FileRecord } from '../../data/records/file-record'
import type { LibraryItem } from '../../data/records/library-item'

/** What a viewer shows: a file, and where a library has it, what that says about it. */
export interface ViewedFile {
  /** A link of a library has none. */
  fileId?: number
  /** Once it is known. */
  file?: FileRecord
  item?: LibraryItem
}

export const viewedFile = (one: FileRecord | LibraryItem): ViewedFile =>
  'content' in one ? { fileId: one.fileId, item: one } : { fileId: one.id, file: one }
