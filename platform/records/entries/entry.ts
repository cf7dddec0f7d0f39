import type { AppStateLink } from '../../../app/_core/data/records/app-state-link.ts'
import type { SentEntry } from '../../../app/_core/data/records/network-entry.ts'
import { inDays } from '../days.ts'

/** What somebody wrote in a network: an entry, a repost or a comment. */
export interface EntryRecord {
  token: string
  /** The network's id at the social service. */
  instanceId: number
  personId: number
  body?: string
  publishedAt: string
  status: NonNullable<SentEntry['status']>
  likes: number[]
  readBy: number[]
  /** The `externalId` of the role in whose own feed it stands. */
  feedId?: number
  /** The entry that it comments on, or that it reposts. */
  parentToken?: string
  repostToken?: string
  fileIds?: number[]
  states?: AppStateLink[]
}

/** Writes into one network: who, how many days from now, and what. */
export const writingIn =
  (instanceId: number) =>
  (
    token: string,
    personId: number,
    days: number,
    body: string,
    rest: Partial<EntryRecord> = {},
  ): EntryRecord => ({
    token,
    instanceId,
    personId,
    body,
    publishedAt: inDays(days),
    status: 'PUBLISHED',
    likes: [],
    readBy: [personId],
    ...rest,
  })
