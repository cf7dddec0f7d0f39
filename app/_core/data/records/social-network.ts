import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

export type NetworkRole = {
  id: Id
} & Optional<{
  /** The id of the role's own feed at the social service. */
  externalId: Id
  label: string
  readPolicy: 'NONE' | 'PUBLIC_FEED'
  /**
   * Where people with this role can write: nowhere, in the network's public feed, or in the feed for their
   * own role ("SPECIFIC_FEED").
   */
  writePolicy: 'NONE' | 'PUBLIC_FEED' | 'SPECIFIC_FEED'
}>

/** A network as the hub service sends it. */
export type SentNetwork = {
  id: Id
  /** The network's id at the social service. */
  instanceId: Id
} & Optional<{
  slug: string
  name: string
  status: 'OPEN' | 'CLOSED'
  privacy: 'PUBLIC' | 'PUBLIC_READ' | 'INVITED_ONLY'
  /** The name of the network, and its description in HTML. */
  content: Optional<{ name: string; description: string }>
  roles: NetworkRole[]
}>

/** What a person may do in a network. */
export type NetworkPermission = Optional<{
  role: NetworkRole
  readOnly: boolean
  moderator: boolean
}>

/** A person as the profile service sends them, with their connection to the user. */
export type SentContact = {
  id: number
} & Optional<{
  name: string
  biography: string
  connection: 'CONNECTED' | 'NOT_CONNECTED' | 'IS_YOU'
  /** Whether the current user follows this person. */
  following: boolean
  publishedAt: string
  /** The text below the person's name, as a translation key. */
  label: string
  hasAdvertising: boolean
  hasHighlight: boolean
  hasSponsor: boolean
  statistics: Optional<{ followers: number; following: number }>
  /**
   * The ids of the networks in which the current user starts or stops following this person. Only requests
   * that do so contain this field.
   */
  socialnetwork: Id[]
}>
