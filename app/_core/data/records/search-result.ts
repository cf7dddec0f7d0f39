import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { Article, HubEvent } from './article'
import type { CourseStep } from './course-step'
import type { LibraryItem } from './library-item'

/** A hit of the search: whatever the hub holds, told apart by `type`. */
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
  /** Of a step. */
  unlocked: boolean
  /** Members have written some of these: its `content` is no page. */
  content: Omit<NonNullable<Article['content']>, 'content'> &
    Optional<{ name: string; content: string }>
  /** Of a step or page that belongs to a course. */
  course: Pick<Course, 'slug' | 'content'>
}> &
  Pick<HubEvent, 'publishedAt' | 'tags' | 'menu' | 'visibility' | 'startsAt' | 'endsAt'> &
  Pick<LibraryItem, 'libraryFileType' | 'fileType' | 'folder' | 'path' | 'coverFileId' | 'fileId'>
