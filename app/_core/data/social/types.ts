import type { RawParams } from '@uirouter/core'
import type { Id } from '../../kernel/ids'
import type { AppStateLink } from '../records/app-state-link'
import type { NetworkAttachment, SentEntry } from '../records/network-entry'
import type { SentContact } from '../records/social-network'
import type { BodyPiece } from './format-body'

/** A button, counter or menu item of an entry or a person. */
export interface NetworkAction {
  slug: string
  /** The CSS classes of the icon, such as "fa fa-heart". */
  icon?: string
  /** The translation key of the text on the button, counter or menu item. */
  label: string
  description?: string
  /** The screen that a tap opens, with `data` as its parameters. */
  sref?: string
  data?: RawParams
  /** Whether the user has already performed the action of the button, for example liked the entry. */
  active: boolean
  total?: number
  /**
   * Performs the action of the button or menu item, such as liking the entry, when the user taps it. Must not
   * change the entry if the action fails.
   */
  action?(entry: NetworkEntry): Promise<void> | void
}

/** The fields of an entry, after the app has converted them. */
export interface EntryFields extends Omit<SentEntry, 'repost'> {
  /** The id of the network that contains the entry. */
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

  // The buttons and counters below an entry. They are computed from its other fields, such as `reaction`, and
  // follow each change of these.
  readonly actions: NetworkAction[]
  readonly statistics: NetworkAction[]
  /** The entry's menu. Its only item is "Delete", so it is undefined if the user may not delete the entry. */
  readonly menu?: NetworkAction[]
}

export interface NetworkEntry extends EntryFields {
  /** Returns the body of the entry, split into text and links. */
  format(): BodyPiece[]
}

/** A comment on an entry. It can be liked, but not commented on or reposted. */
export type NetworkComment = NetworkEntry

/** A person, with counters of their followers and of the people they follow. */
export interface NetworkContact extends Omit<SentContact, 'statistics'> {
  statistics: NetworkAction[]
}
