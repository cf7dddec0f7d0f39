import type { RawParams } from '@uirouter/core'
import type { Id } from '../../kernel/ids'
import type { AppStateLink } from '../records/app-state-link'
import type { NetworkAttachment, SentEntry } from '../records/network-entry'
import type { SentContact } from '../records/social-network'
import type { BodyPiece } from './format-body'

/** A button, counter or menu item of an entry or a person. */
export interface NetworkAction {
  slug: string
  /** Classes of the icon font. */
  icon?: string
  /** Translation keys. */
  label: string
  description?: string
  /** The screen that a tap opens, with `data` as its parameters. */
  sref?: string
  data?: RawParams
  /** Whether the user has already done this, for example liked the entry. */
  active: boolean
  total?: number
  /** Runs when the button is tapped. Must not change the entry if it fails. */
  action?(entry: NetworkEntry): Promise<void> | void
}

/** The fields of an entry, after the app has converted them. */
export interface EntryFields extends Omit<SentEntry, 'repost'> {
  /** The `instanceId` of the entry's network. */
  instancesId: Id
  /**
   * The token of the entry. For a comment, or a repost that was just written, the token of the original
   * entry.
   */
  instancesThreadsToken: string
  /** The comment's own token. Only comments have it. */
  instancesThreadsThreadsToken?: string
  attachments: NetworkAttachment[]
  states: AppStateLink[]
  repost?: NetworkEntry

  // These are computed from the fields above, so buttons and counters follow each change.
  readonly actions: NetworkAction[]
  readonly statistics: NetworkAction[]
  /** Undefined if the user may not delete the entry. */
  readonly menu?: NetworkAction[]
}

export interface NetworkEntry extends EntryFields {
  /** Splits the body into text and links. */
  format(): BodyPiece[]
}

/** A comment on an entry. It can be liked, but not commented on or reposted. */
export type NetworkComment = NetworkEntry

/** A person, with counters of their followers and of the people they follow. */
export interface NetworkContact extends Omit<SentContact, 'statistics'> {
  statistics: NetworkAction[]
}
