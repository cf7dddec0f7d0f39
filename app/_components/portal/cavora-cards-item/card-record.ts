import type { HubTag } from '@/_core/data/records/hub-tag'
import type { Id } from '@/_core/kernel/ids'
import type { Optional } from '@/_core/kernel/optional'

type Dates = Record<'startsAt' | 'endsAt' | 'publishedAt', string>

/** The fields that a card uses. The record can be news, an event, a page, a course, a step or a file. */
export type CardRecord = { id: Id } & Optional<
  Dates & {
    type: string
    slug: string
    hub: object
    course: { slug: string }
    tags: HubTag[]
    address: string
    coverFileId: number
    content: Optional<
      Dates &
        Record<'title' | 'name' | 'excerpt' | 'content' | 'description' | 'address', string> & {
          /** The title of the course. Only certificates have it. */
          program: string
          /** The file id of the picture on the card. */
          image: number | string
          imageUrl: string
        }
    >

    /** Whether the user has unlocked the step. Only steps have it. */
    unlocked: boolean

    /**
     * `libraryFileType`, `fileType`, `folder` and `path` exist only for the files and folders of a library.
     */
    libraryFileType: string
    fileType: string
    folder: Optional<{ path: string }>
    path: string
  }
>

/**
 * Returns a unique key for a record in a list of cards. Includes the type, because records of different types
 * can have the same id.
 */
export const cardKey = ({ type, id }: CardRecord) => `${type} ${id}`
