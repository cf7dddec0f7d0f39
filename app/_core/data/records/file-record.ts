import type { Optional } from '../../kernel/optional'

/** A file that the files service holds. */
export type FileRecord = {
  id: number
} & Optional<{
  filename: string
  /** The extension of the file name, including the dot: ".pdf". */
  extension: string
  mimeType: string
  type: 'IMAGE' | 'VIDEO' | 'AUDIO' | 'OTHER'
  /** Whether the file can be used. A new video has the status "ENCODING" until it can be played. */
  status: 'AVAILABLE' | 'ENCODING'
  url: string
  /** The size of the file in bytes. */
  length: number
}>
