import type { RawParams } from '@uirouter/core'
import type { Id } from '../../kernel/ids'
import type { AppStateLink } from '../records/app-state-link'
import type { NetworkAttachment, SentEntry } from '../records/network-entry'
import type { SentContact } from '../records/social-network'
import type { BodyPiece } from './format-body'

/** A button, a counter or a menu entry, of an entry or a person. */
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
  /** The user has done it. */
  active: boolean
  total?: number
  /** The work of a tap. Where it fails, it has changed nothing. */
  action?(entry: NetworkEntry): Promise<void> | void
}

/** What the app makes of the fields of an entry. */
export interface EntryFields extends Omit<SentEntry, 'repost'> {
  /** The `instanceId` of its network. */
  instancesId: Id
  /** Its own token; for a comment and a repost that was just written, that of what they answer. */
  instancesThreadsToken: string
  /** The token of a comment. */
  instancesThreadsThreadsToken?: string
  attachments: NetworkAttachment[]
  states: AppStateLink[]
  repost?: NetworkEntry

  // These follow the fields above: change those, and every button and counter shows it.
  readonly actions: NetworkAction[]
  readonly statistics: NetworkAction[]
  /** Only for who may delete it. */
  readonly menu?: NetworkAction[]
}

export interface NetworkEntry extends EntryFields {
  /** Its body, as text and links. */
  format(): BodyPiece[]
}

/** An entry of an entry: it can be liked, but neither commented nor reposted. */
export type NetworkComment = NetworkEntry

/** A person, with their counters of followers and of whom they follow. */
export interface NetworkContact extends Omit<SentContact, 'statistics'> {
  statistics: NetworkAction[]
}
