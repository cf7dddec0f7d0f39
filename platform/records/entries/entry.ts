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
  /**
   * The feed that contains the entry. Undefined for the network's global feed. The feed of a role has the
   * `externalId` of this role.
   */
  feedId?: number
  /**
   * `parentToken` is the token of the entry that a comment belongs to, and `repostToken` that of a reposted
   * entry.
   */
  parentToken?: string
  repostToken?: string
  fileIds?: number[]
  states?: AppStateLink[]
}

/**
 * Returns a function that creates entries in a network. Its parameter `days` is the entry's date, counted
 * from now: -1 is yesterday.
 */
export const entryCreatorFor =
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
