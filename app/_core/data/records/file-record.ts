import type { Optional } from '../../kernel/optional'

/** A file that the files service holds. */
export type FileRecord = {
  id: number
} & Optional<{
  filename: string
  /** Includes the dot, as in ".pdf". */
  extension: string
  mimeType: string
  type: 'IMAGE' | 'VIDEO' | 'AUDIO' | 'OTHER'
  /** "ENCODING" while a video cannot be played yet. */
  status: 'AVAILABLE' | 'ENCODING'
  url: string
  /** In bytes. */
  length: number
}>
