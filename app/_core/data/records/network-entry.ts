import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { AppStateLink } from './app-state-link'
import type { FileRecord } from './file-record'
import type { NetworkRole } from './social-network'

/**
 * A file attached to an entry or a comment. Recordings and the pictures of events and news use this type,
 * too.
 */
export type NetworkAttachment = {
  file: FileRecord &
    Optional<{
      /** The URL of the file to display, without the session's token. */
      mediaUrl: string
      hasAdvertising: boolean
      hasHighlight: boolean
      hasSponsor: boolean
    }>
}

/** An entry, a repost or a comment as the social service sends it. The service calls all of them threads. */
export type SentEntry = {
  token: string
} & Optional<{
  /** The network that contains the entry. Its `token` is the id that other records call `instanceId`. */
  instance: Optional<{ token: Id; name: string; slug: string }>
  profile: { id: number } & Optional<{ name: string }>
  /**
   * The text of the entry, without markup. Mentions of people have the form "@[Noor Claessens:41]", with the
   * person's id.
   */
  body: string
  publishedAt: string
  /** The status of the entry. A "DELETED" entry is only sent as part of a repost that quotes it. */
  status: 'PUBLISHED' | 'PUBLISHING' | 'DELETED'
  /**
   * The role that the author had when writing the entry, for example "Nurse". Its `token` is the id of the
   * feed for people with that role.
   */
  role: Optional<{ token: Id; label: string; writePolicy: NetworkRole['writePolicy'] }>
  /** The title of a comment, as a translation key. */
  label: string
  attachments: NetworkAttachment[]
  states: AppStateLink[]
  repost: SentEntry
  hasAdvertising: boolean
  hasHighlight: boolean
  hasSponsor: boolean

  totalOfReactions: number
  totalOfComments: number
  totalOfReposts: number

  // Whether the current user has liked, commented or reposted the entry, has written it (`owner`), or may
  // moderate it (`moderator`).
  reaction: 'like'
  commented: boolean
  reposted: boolean
  owner: boolean
  moderator: boolean
}>
