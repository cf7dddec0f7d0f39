import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Region } from '../../tenant/tenant-scope'
import type { HubCourse } from './course-details'
import type { SentNetwork } from './social-network'

/** A person in short, as part of other records. */
export type ProfileSummary = {
  id: number
} & Optional<{
  name: string
  firstname: string
  lastname: string
  /** A file id; of the hub's participants, the address of the picture. */
  avatar: number | string
  email: string
  /** Two letters. */
  country: string
  biography: string
  contactEmailPrincipal: Optional<{ value: string }>
}>

/** A person in the hub, as those see them who manage it. */
export type HubParticipant = {
  id: Id
} & Optional<{
  email: string
  type: 'SCHOLAR' | 'ADMINISTRATOR' | 'LOCAL_ADMINISTRATOR'
  /** Empty for an administrator of the whole hub. */
  administeredRegions: Region[]
  localAdministrator: boolean
  exclusiveContent: boolean
  blocked: boolean
  invitationDate: string
  /** Absent until the invitation was taken up, as is the profile. */
  activationDate: string
  lastLogin: string
  profile: ProfileSummary
}>

/** A participant's place in a course; saved, it invites them. */
export type CourseEnrollment = {
  slug: string
} & Optional<{
  course: HubCourse
  administrator: boolean
  evaluator: boolean
  message: string
}>

/** A participant's place in a network; saved with `network` and `message`, it invites them. */
export type SocialEnrollment = Pick<
  SentNetwork,
  'id' | 'instanceId' | 'privacy' | 'status' | 'content'
> &
  Optional<{
    network: SentNetwork
    message: string
  }>
