import type { FileRecord } from '../../data/records/file-record'
import type { LibraryItem } from '../../data/records/library-item'
import type { Maybe } from '../../kernel/optional'

/** A file in a viewer. If it comes from a library, `item` is its entry there. */
export interface ViewedFile {
  /** The id of the file. An entry of a library has none if it is a link. */
  fileId?: Maybe<number>
  /** The record of the file, once it has loaded. */
  file?: FileRecord
  item?: LibraryItem
}

const isItem = (one: FileRecord | LibraryItem): one is LibraryItem =>
  one.type === 'FILE' || one.type === 'FOLDER'

export const viewedFile = (one: FileRecord | LibraryItem): ViewedFile =>
  isItem(one) ? { fileId: one.fileId, item: one } : { fileId: one.id, file: one }
