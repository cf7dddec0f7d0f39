import type { Article, HubEvent } from '@/_core/data/records/article'
import type { ProgramExecution } from '@/_core/data/records/program'
import type { NetworkEntry } from '@/_core/data/social/types'
import type { Course } from '@/_core/tenant/course'

/** The type of record that each source of the feed returns. */
export interface SourceRecords {
  events: HubEvent
  news: Article
  social: NetworkEntry
  program: ProgramExecution
}

export type SourceKey = keyof SourceRecords

export type TypedRecord =
  | { feedType: 'PROGRAM'; record: ProgramExecution }
  | { feedType: 'SOCIAL'; record: NetworkEntry }
  | { feedType: 'EVENT'; record: HubEvent }
  | { feedType: 'NEWS'; record: Article }
  | { feedType: 'COURSE'; record: Course }

/**
 * A row of the feed. It wraps the record and adds an id of its own, because the same course can be in several
 * rows.
 */
export type FeedListItem = TypedRecord & { feedId: string }

export const feedTypes = {
  events: 'EVENT',
  news: 'NEWS',
  social: 'SOCIAL',
  program: 'PROGRAM',
} as const
