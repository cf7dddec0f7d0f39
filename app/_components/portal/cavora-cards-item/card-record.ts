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
          /** The name of the programme. Only certificates have it. */
          program: string
          /** A file id. */
          image: number | string
          imageUrl: string
        }
    >

    /** Whether the user has unlocked the step. Only steps have it. */
    unlocked: boolean

    /** Only files and folders in a library have the following fields. */
    libraryFileType: string
    fileType: string
    folder: Optional<{ path: string }>
    path: string
  }
>

/** Includes the type, because records of different types can have the same id. */
export const cardKey = ({ type, id }: CardRecord) => `${type} ${id}`
