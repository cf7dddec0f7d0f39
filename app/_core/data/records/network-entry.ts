import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { AppStateLink } from './app-state-link'
import type { FileRecord } from './file-record'
import type { NetworkRole } from './social-network'

/** A file of an entry or a comment; the pictures of events and news and recordings are shown as such, too. */
export type NetworkAttachment = {
  file: FileRecord &
    Optional<{
      /** The picture to show, without the session's token. */
      mediaUrl: string
      hasAdvertising: boolean
      hasHighlight: boolean
      hasSponsor: boolean
    }>
}

/** An entry, a repost or a comment as the social service sends it. It calls all of them threads. */
export type SentEntry = {
  token: string
} & Optional<{
  /** Its network; the token is the `instanceId`. */
  instance: Optional<{ token: Id; name: string; slug: string }>
  profile: { id: number } & Optional<{ name: string }>
  /** Plain text, in which a mention is written "@[Noor Claessens:41]". */
  body: string
  publishedAt: string
  /** "DELETED": what is left of an entry in a repost of it. */
  status: 'PUBLISHED' | 'PUBLISHING' | 'DELETED'
  /** The role under which it was written; the token is the id of that role's feed. */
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

  // What the user has done with it, and may do.
  reaction: 'like'
  commented: boolean
  reposted: boolean
  owner: boolean
  moderator: boolean
}>
