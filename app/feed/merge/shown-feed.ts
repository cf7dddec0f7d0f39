import type { Course } from '@/_core/tenant/course'
import type { FeedListItem } from './feed-records'

/** All that the screen knows of the merge. */
export interface ShownFeed {
  feed: FeedListItem[]
  /** Once the feed has ended: the visible courses that got no row. */
  nonListedCourses: Course[]
  /** From the call for a page until all of its rows are shown. */
  isLoading: boolean
  hasEnded: boolean
}

export const emptyFeed = (): ShownFeed => ({
  feed: [],
  nonListedCourses: [],
  isLoading: false,
  hasEnded: false,
})
