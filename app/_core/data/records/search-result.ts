import type { Article, HubEvent } from './article'
import type { LibraryItem } from './library-item'

type CourseStepType = 'CONTENT' | 'EXAM' | 'MULTIPLE_CHOICE' | 'SURVEY' | 'CERTIFICATE'

/** A hit of the search: whatever the hub holds, told apart by `type`. */
export interface SearchResult
  extends
    Omit<Article, 'type' | 'status' | 'content'>,
    Partial<Pick<HubEvent, 'startsAt' | 'endsAt'>>,
    Pick<
      LibraryItem,
      'libraryFileType' | 'fileType' | 'folder' | 'path' | 'coverFileId' | 'fileId'
    > {
  type: CourseStepType | Article['type'] | LibraryItem['type'] | 'SELF_PACED' | 'TIME_LIMITED'
  token?: string
  /** Members have written some of these: its `content` is no page. */
  content: Partial<Omit<Article['content'], 'content'>> & { name?: string; content?: string }
  /** Of a step or page that belongs to a course. */
  course?: { slug: string; content: { name?: string; title?: string } }
}
