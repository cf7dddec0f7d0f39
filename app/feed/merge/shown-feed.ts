import type { Course } from '@/_core/tenant/course'
import type { FeedListItem } from './feed-records'

/** The state of the feed that the screen shows. */
export interface ShownFeed {
  feed: FeedListItem[]
  /** The visible courses that have no row in the feed. They are shown below it when all rows have loaded. */
  nonListedCourses: Course[]
  /** Whether a page of the feed is loading or some of its rows are not shown yet. */
  isLoading: boolean
  hasEnded: boolean
  /** Whether the feed has ended without some of its content, because that could not be loaded. */
  hasFailed: boolean
}

export const emptyFeed = (): ShownFeed => ({
  feed: [],
  nonListedCourses: [],
  isLoading: false,
  hasEnded: false,
  hasFailed: false,
})
