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
  /** The entry's network. `token` is the `instanceId` of the network. */
  instance: Optional<{ token: Id; name: string; slug: string }>
  profile: { id: number } & Optional<{ name: string }>
  /** Plain text, in which a mention is written "@[Noor Claessens:41]". */
  body: string
  publishedAt: string
  /** "DELETED": the entry was deleted, but is still part of a repost. */
  status: 'PUBLISHED' | 'PUBLISHING' | 'DELETED'
  /** The role in which the author wrote the entry. `token` is the id of that role's feed. */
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

  // What the current user has done with the entry, and may do.
  reaction: 'like'
  commented: boolean
  reposted: boolean
  owner: boolean
  moderator: boolean
}>
