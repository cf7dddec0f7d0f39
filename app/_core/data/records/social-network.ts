import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

export type NetworkRole = {
  id: Id
} & Optional<{
  /** The id that the social service uses for the feed of this role. */
  externalId: Id
  label: string
  readPolicy: 'NONE' | 'PUBLIC_FEED'
  /**
   * Where people with this role can write: nowhere, in the network's public feed, or in the feed for their
   * own role ("SPECIFIC_FEED").
   */
  writePolicy: 'NONE' | 'PUBLIC_FEED' | 'SPECIFIC_FEED'
}>

/** A social network, with the fields that the hub service sends. */
export type SentNetwork = {
  id: Id
  /** The id that the social service uses for this network. */
  instanceId: Id
} & Optional<{
  slug: string
  name: string
  status: 'OPEN' | 'CLOSED'
  privacy: 'PUBLIC' | 'PUBLIC_READ' | 'INVITED_ONLY'
  /** The name and description of the network. The description is HTML. */
  content: Optional<{ name: string; description: string }>
  roles: NetworkRole[]
}>

/** What a person may do in a network. */
export type NetworkPermission = Optional<{
  role: NetworkRole
  readOnly: boolean
  moderator: boolean
}>

/** A person, with the fields that the profile service sends, including their relation to the current user. */
export type SentContact = {
  id: number
} & Optional<{
  name: string
  biography: string
  connection: 'CONNECTED' | 'NOT_CONNECTED' | 'IS_YOU'
  /** Whether the current user follows this person. */
  following: boolean
  publishedAt: string
  /** The translation key of the text below the person's name. */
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
