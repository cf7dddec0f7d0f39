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
  /** Whether the learner can open this course step. Other search results don't have this field. */
  unlocked: boolean
  /**
   * The texts of the search result. Their HTML is not typed as `PageMarkup`, because members may have written
   * it, not only editors.
   */
  content: Omit<NonNullable<Article['content']>, 'content'> &
    Optional<{ name: string; content: string }>
  /** The course that a step or page belongs to. */
  course: Pick<Course, 'slug' | 'content'>
}> &
  Pick<HubEvent, 'publishedAt' | 'tags' | 'menu' | 'visibility' | 'startsAt' | 'endsAt'> &
  Pick<LibraryItem, 'libraryFileType' | 'fileType' | 'folder' | 'path' | 'coverFileId' | 'fileId'>
