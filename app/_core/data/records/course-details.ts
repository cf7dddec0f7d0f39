import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { HubTag } from './hub-tag'
import type { ProfileSummary } from './participant'

/**
 * A course as the hub lists it for everybody. It has no data about the current user, such as their progress.
 */
export type HubCourse = Pick<Course, 'id' | 'slug' | 'content'> &
  Optional<{
    tags: HubTag[]
  }>

/** An app that was published for this course alone, in the store for Android or iOS. */
export type CourseMobilePlatform = {
  type: 'ANDROID' | 'IOS'
} & Optional<{
  platform: string
  enable: boolean
  /** The id of the course's own app in the Android store. */
  packageName: string
  /** The id of the course's own app in the iOS store. */
  appId: string
}>

/**
 * The legal pages of the hub that apply to a course. The keys are names of pages, such as "privacy-policy",
 * and the value is true if that page applies.
 */
export type CourseLegalSettings = Optional<{
  legalSettings: Optional<Record<string, boolean>>
}>

/** A person who evaluates the exams of a course. */
export type CourseEvaluator = {
  id: Id
} & Optional<{
  /** The total number of the course's evaluators. Only the first record of a list has this field. */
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
