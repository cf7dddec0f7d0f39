import type { Course } from '@/_core/tenant/course'
import type { FeedListItem } from './feed-records'

/** The part of the merge that the screen shows. */
export interface ShownFeed {
  feed: FeedListItem[]
  /** The visible courses that got no row. Filled when the feed has ended. */
  nonListedCourses: Course[]
  /** True from the request for a page until all of its rows are shown. */
  isLoading: boolean
  hasEnded: boolean
}

export const emptyFeed = (): ShownFeed => ({
  feed: [],
  nonListedCourses: [],
  isLoading: false,
  hasEnded: false,
})
