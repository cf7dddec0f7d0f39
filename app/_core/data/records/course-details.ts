import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { HubTag } from './hub-tag'
import type { ProfileSummary } from './participant'

/** A course in the list of its hub, without data about the current user. */
export type HubCourse = Pick<Course, 'id' | 'slug' | 'content'> &
  Optional<{
    tags: HubTag[]
  }>

/** A separate app for this course. */
export type CourseMobilePlatform = {
  type: 'ANDROID' | 'IOS'
} & Optional<{
  platform: string
  enable: boolean
  /** The id of the app in the Android store. */
  packageName: string
  /** The id of the app in the iOS store. */
  appId: string
}>

/**
 * The legal pages of the hub that apply to a course. The keys are names of pages, such as "privacy-policy",
 * and the value is true if that page applies.
 */
export type CourseLegalSettings = Optional<{
  legalSettings: Optional<Record<string, boolean>>
}>

/** Somebody who evaluates the exams of the course. */
export type CourseEvaluator = {
  id: Id
} & Optional<{
  /** The number of all evaluators. Only the first record of a list has it. */
  total: number
  course: Pick<Course, 'id' | 'slug'>
  profile: ProfileSummary &
    Optional<{
      /** Whether the app shows this evaluator to learners. */
      enabled: boolean
      specialties: Optional<{ specialty: string }>[]
      licenses: Optional<{ number: string }>[]
      education: Optional<{ value: string }>[]
      works: Optional<{ value: string }>[]
      contacts: Optional<{ value: string }>[]
    }>
}>
