import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Region } from '../../tenant/tenant-scope'
import type { HubCourse } from './course-details'
import type { SentNetwork } from './social-network'

/** The basic data of a person, as contained in other records. */
export type ProfileSummary = {
  id: number
} & Optional<{
  name: string
  firstname: string
  lastname: string
  /** The person's picture. This is usually a file id, but a URL in the records of a hub's participants. */
  avatar: number | string
  email: string
  /** The country where the person lives, as a code of two letters. */
  country: string
  biography: string
  contactEmailPrincipal: Optional<{ value: string }>
}>

/** A person in the hub, as its administrators see them. */
export type HubParticipant = {
  id: Id
} & Optional<{
  email: string
  type: 'SCHOLAR' | 'ADMINISTRATOR' | 'LOCAL_ADMINISTRATOR'
  /** The regions that this administrator manages. The list is empty if they manage the whole hub. */
  administeredRegions: Region[]
  localAdministrator: boolean
  exclusiveContent: boolean
  blocked: boolean
  invitationDate: string
  /**
   * The date on which the person accepted the invitation to the hub. Until then, this field and `profile` are
   * missing.
   */
  activationDate: string
  lastLogin: string
  profile: ProfileSummary
}>

/** The enrolment of a participant in a course. Save a new one to invite them. */
export type CourseEnrollment = {
  slug: string
} & Optional<{
  course: HubCourse
  administrator: boolean
  evaluator: boolean
  message: string
}>

/** The membership of a participant in a network. Save one with `network` and `message` to invite them. */
export type SocialEnrollment = Pick<
  SentNetwork,
  'id' | 'instanceId' | 'privacy' | 'status' | 'content'
> &
  Optional<{
    network: SentNetwork
    message: string
  }>
