import type { Id } from '../kernel/ids'
import type { Optional } from '../kernel/optional'
import type { TenantTexts } from './hub'
import type { Settings } from './settings'

/** A course as the hub service sends it. Pictures are file ids, and 0 means that there is no picture. */
export type SentCourse = {
  id: number
  slug: string
} & Optional<{
  order: number
  type: 'SELF_PACED' | 'TIME_LIMITED'
  /** The clients in which the course can be followed, such as "WEB_MOBILE". */
  interfaceType: string
  /** The type of certificate that the course gives, or "NO". */
  certificate: string
  visible: boolean
  content: Optional<
    TenantTexts & {
      targetAudience: string
      goals: string[]
      nonGoals: string[]
      /** The time that the course takes, in the unit `expectedTimeToCompleteTimeUnit`. 0 if it is unknown. */
      expectedTimeToComplete: number
      expectedTimeToCompleteTimeUnit: string
    }
  >
  defaultImage: number
  webBigSizeImage: number
  mobileBigSizeImage: number
  style: Optional<Record<string, string>>

  /** The user's roles in the course. */
  scholar: boolean
  evaluator: boolean
  administrator: boolean
  /** When the user was invited to the course. Like all dates of the service, it is in ISO 8601. */
  invitationDate: string
  /** When the user's access to the course ends. Absent if it does not end. */
  expirationDate: string
}>

/** A course with the data that the app adds. */
export interface Course extends SentCourse {
  /** Whether this is no real course, but the placeholder in the list of a hub without courses. */
  isDummy?: boolean

  /** The height in pixels of the course's card, stored for a hub's pages. The app doesn't read it. */
  ui?: { height?: number }

  /**
   * The settings of the course. This field and the following ones are absent until the app has loaded their
   * data.
   */
  settings?: Settings
  isVisible?: boolean | null
  hasRequestedTimeExtension?: boolean
  lastTimeExtensionRequest?: TimeExtension | false
}

/** A learner's request for more time in a course. */
export type TimeExtension = Optional<{
  id: Id
  reason: string
  status: 'PENDING' | 'ACCEPTED' | 'REJECTED'
  createdAt: string
  feedback: string
}>
