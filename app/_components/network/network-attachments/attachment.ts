import type { FileRecord } from '@/_core/data/records/file-record'
import type { Optional } from '@/_core/kernel/optional'

/** A file of an entry or a comment, a picture of an event or of news, a recording of a webinar. */
export interface Attachment {
  file: FileRecord &
    Optional<{
      /** The picture that the viewer shows. */
      mediaUrl: string
      hasAdvertising: boolean
      hasHighlight: boolean
      hasSponsor: boolean
    }>
}
