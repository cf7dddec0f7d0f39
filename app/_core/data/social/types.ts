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
  /** The router state that a tap opens, and (in `data`) its parameters. */
  sref?: string
  data?: RawParams
  /** Whether to highlight the button because the user has already done this, for example liked the entry. */
  active: boolean
  total?: number
  /**
   * Called with the entry when the user taps the button. If the action fails, it must leave the entry
   * unchanged.
   */
  action?(entry: NetworkEntry): Promise<void> | void
}

/** The fields of an entry in a network, after the app has converted those that the social service sends. */
export interface EntryFields extends Omit<SentEntry, 'repost'> {
  /** The id of the network that contains the entry. */
  instancesId: Id
  /**
   * The token (id) of the entry. A comment, or a repost that was just written, has the token of the original
   * entry here.
   */
  instancesThreadsToken: string
  /** The token (id) of a comment. Other entries don't have this field. */
  instancesThreadsThreadsToken?: string
  attachments: NetworkAttachment[]
  states: AppStateLink[]
  repost?: NetworkEntry

  // The buttons and counters below an entry. They are computed from its other fields, such as `reaction`, and
  // follow each change of these.
  readonly actions: NetworkAction[]
  readonly statistics: NetworkAction[]
  /** The items of the entry's menu, such as "Delete". Undefined if the user may not delete the entry. */
  readonly menu?: NetworkAction[]
}

export interface NetworkEntry extends EntryFields {
  /** Returns the text of the entry, split into plain text and links. */
  format(): BodyPiece[]
}

/** A comment on an entry. It can be liked, but not commented on or reposted. */
export type NetworkComment = NetworkEntry

/** A person in a network. `statistics` are the counters of their followers and of the people they follow. */
export interface NetworkContact extends Omit<SentContact, 'statistics'> {
  statistics: NetworkAction[]
}
