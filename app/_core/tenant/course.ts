import type { Id } from '../kernel/ids'
import type { Optional } from '../kernel/optional'
import type { TenantTexts } from './hub'
import type { Settings } from './settings'

/** A course as the hub service sends it. Pictures are file ids, and 0 means none. */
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
      /** 0 if unknown. */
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
  /** ISO 8601, as all dates. */
  invitationDate: string
  /** Absent when the access does not end. */
  expirationDate: string
}>

/** A course with the data that the app adds. */
export interface Course extends SentCourse {
  /** The placeholder in the list of a hub without courses. */
  isDummy?: boolean

  /** The height in pixels of the course's card, stored by the widgets that show it. */
  ui?: { height?: number }

  /** Added by the tenant bootstrap as each response arrives. A missing field is not known yet. */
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
