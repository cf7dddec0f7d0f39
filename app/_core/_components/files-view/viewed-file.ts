import type { FileRecord } from '../../data/records/file-record'
import type { LibraryItem } from '../../data/records/library-item'
import type { Maybe } from '../../kernel/optional'

/** What a viewer shows: a file, and where a library has it, what that says about it. */
export interface ViewedFile {
  /** A link of a library has none. */
  fileId?: Maybe<number>
  /** Once it is known. */
  file?: FileRecord
  item?: LibraryItem
}

const isItem = (one: FileRecord | LibraryItem): one is LibraryItem =>
  one.type === 'FILE' || one.type === 'FOLDER'

export const viewedFile = (one: FileRecord | LibraryItem): ViewedFile =>
  isItem(one) ? { fileId: one.fileId, item: one } : { fileId: one.id, file: one }
