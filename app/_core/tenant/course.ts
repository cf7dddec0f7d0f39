import type { Id } from '../kernel/ids'
import type { Optional } from '../kernel/optional'
import type { TenantTexts } from './hub'
import type { Settings } from './settings'

/** One course of the hub. Pictures are file ids; 0 is none. */
export type SentCourse = {
  id: number
  slug: string
} & Optional<{
  order: number
  type: 'SELF_PACED' | 'TIME_LIMITED'
  /** Where it can be followed, such as "WEB_MOBILE". */
  interfaceType: string
  /** "NO", or what certificate it gives. */
  certificate: string
  visible: boolean
  content: Optional<
    TenantTexts & {
      targetAudience: string
      goals: string[]
      nonGoals: string[]
      /** 0 when it is not told. */
      expectedTimeToComplete: number
      expectedTimeToCompleteTimeUnit: string
    }
  >
  defaultImage: number
  webBigSizeImage: number
  mobileBigSizeImage: number
  style: Optional<Record<string, string>>

  /** What the user is in it. */
  scholar: boolean
  evaluator: boolean
  administrator: boolean
  /** ISO 8601, as all dates. */
  invitationDate: string
  /** Absent when the access does not end. */
  expirationDate: string
}>

/** A course with what the app knows of it besides. */
export interface Course extends SentCourse {
  /** Stands alone in the list of a hub that has no course. */
  isDummy?: boolean

  /** What widgets know of their own view of it: the card's height in pixels. */
  ui?: { height?: number }

  /** Added by the tenant bootstrap, once each answer is there. What is absent is not known yet. */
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
