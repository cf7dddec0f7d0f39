import type { Course } from '../../tenant/course'
import type { HubTag } from './hub-tag'
import type { ProfileSummary } from './participant'

/** A course as its hub lists it, whoever asks. */
export interface HubCourse extends Pick<Course, 'id' | 'slug' | 'content'> {
  tags: HubTag[]
}

/** An app of its own in which the course can be followed. */
export interface CourseMobilePlatform {
  platform: string
  type: 'ANDROID' | 'IOS'
  enable: boolean
  /** At the store of Android. */
  packageName?: string
  /** At the store of iOS. */
  appId?: string
}

/** Which of the hub's legal pages are in force for the course, by page name. */
export interface CourseLegalSettings {
  legalSettings: Record<string, boolean>
}

/** Somebody who evaluates the exams of the course. */
export interface CourseEvaluator {
  id: number
  /** On the first of a list: how many there are. */
  total?: number
  course: Pick<Course, 'id' | 'slug'>
  profile: ProfileSummary & {
    /** Only these are shown. */
    enabled: boolean
    specialties: { specialty: string }[]
    licenses: { number: string }[]
    education: { value: string }[]
    works: { value: string }[]
    contacts: { value: string }[]
  }
}
