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
  /** The two-letter code of the person's country, such as "be". */
  country: string
  biography: string
  contactEmailPrincipal: Optional<{ value: string }>
}>

/** A participant of a hub, with the data that only its administrators can see. */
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

/** A participant's enrolment in a course. To invite somebody to a course, save a new enrolment. */
export type CourseEnrollment = {
  slug: string
} & Optional<{
  course: HubCourse
  administrator: boolean
  evaluator: boolean
  message: string
}>

/**
 * A participant's membership of a social network. To invite somebody, save a new membership with the fields
 * `network` and `message`.
 */
export type SocialEnrollment = Pick<
  SentNetwork,
  'id' | 'instanceId' | 'privacy' | 'status' | 'content'
> &
  Optional<{
    network: SentNetwork
    message: string
  }>
