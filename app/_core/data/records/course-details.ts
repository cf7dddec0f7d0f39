import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { HubTag } from './hub-tag'
import type { ProfileSummary } from './participant'

/** A course as its hub lists it, whoever asks. */
export type HubCourse = Pick<Course, 'id' | 'slug' | 'content'> &
  Optional<{
    tags: HubTag[]
  }>

/** An app of its own in which the course can be followed. */
export type CourseMobilePlatform = {
  type: 'ANDROID' | 'IOS'
} & Optional<{
  platform: string
  enable: boolean
  /** At the store of Android. */
  packageName: string
  /** At the store of iOS. */
  appId: string
}>

/** Which of the hub's legal pages are in force for the course, by page name. */
export type CourseLegalSettings = Optional<{
  legalSettings: Optional<Record<string, boolean>>
}>

/** Somebody who evaluates the exams of the course. */
export type CourseEvaluator = {
  id: Id
} & Optional<{
  /** On the first of a list: how many there are. */
  total: number
  course: Pick<Course, 'id' | 'slug'>
  profile: ProfileSummary &
    Optional<{
      /** Only these are shown. */
      enabled: boolean
      specialties: Optional<{ specialty: string }>[]
      licenses: Optional<{ number: string }>[]
      education: Optional<{ value: string }>[]
      works: Optional<{ value: string }>[]
      contacts: Optional<{ value: string }>[]
    }>
}>
