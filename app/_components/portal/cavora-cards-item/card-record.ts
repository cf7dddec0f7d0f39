import type { HubTag } from '@/_core/data/records/hub-tag'
import type { Id } from '@/_core/kernel/ids'
import type { Optional } from '@/_core/kernel/optional'

type Dates = Record<'startsAt' | 'endsAt' | 'publishedAt', string>

/** What a card reads of anything that a hub holds: news, an event, a page, a course, a step, a file. */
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
          /** Of a certificate. */
          program: string
          /** A file id. */
          image: number | string
          imageUrl: string
        }
    >

    /** Of a step. */
    unlocked: boolean

    /** Of what stands in a library. */
    libraryFileType: string
    fileType: string
    folder: Optional<{ path: string }>
    path: string
  }
>

/** Records of different kinds can have the same id. */
export const cardKey = ({ type, id }: CardRecord) => `${type} ${id}`
