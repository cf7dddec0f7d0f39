import type { AppStateLink } from '../../../app/_core/data/records/app-state-link.ts'
import type { SentEntry } from '../../../app/_core/data/records/network-entry.ts'
import { inDays } from '../days.ts'

/** An entry, a repost or a comment in a network. */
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
  /** The `externalId` of the role to whose own feed the entry belongs. Undefined for the global feed. */
  feedId?: number
  /** The token of the entry that is commented on, or that is reposted. */
  parentToken?: string
  repostToken?: string
  fileIds?: number[]
  states?: AppStateLink[]
}

/** Returns a function that creates entries in a network. `days` counts from now: -1 is yesterday. */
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
