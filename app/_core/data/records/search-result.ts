import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { Article, HubEvent } from './article'
import type { CourseStep } from './course-step'
import type { LibraryItem } from './library-item'

/** A search result. `type` tells which kind of content it is. */
export type SearchResult = {
  id: Id
  type:
    | CourseStep['type']
    | NonNullable<Article['type']>
    | LibraryItem['type']
    | NonNullable<Course['type']>
    | 'PRODUCT'
} & Optional<{
  slug: string
  token: string
  /** For steps only. */
  unlocked: boolean
  /** Members may have written this content, so it is not `PageMarkup`. */
  content: Omit<NonNullable<Article['content']>, 'content'> &
    Optional<{ name: string; content: string }>
  /** The course that a step or page belongs to. */
  course: Pick<Course, 'slug' | 'content'>
}> &
  Pick<HubEvent, 'publishedAt' | 'tags' | 'menu' | 'visibility' | 'startsAt' | 'endsAt'> &
  Pick<LibraryItem, 'libraryFileType' | 'fileType' | 'folder' | 'path' | 'coverFileId' | 'fileId'>
