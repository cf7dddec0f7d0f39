/*
 * Describes the data and actions of the screen that edits a participant. Existing enrolments carry
 * their dates, roles and status, while newly chosen courses are kept apart as plain courses.
 * `options` holds what can be chosen, and the other fields hold the current choice.
 */
import type { StepSummary } from '@/_core/data/records/course-step'
import type { HubParticipant } from '@/_core/data/records/participant'
import type { Id } from '@/_core/kernel/ids'
import type { Course } from '@/_core/tenant/course'
import type { Region } from '@/_core/tenant/tenant-scope'

export type PrivateStep = StepSummary & { inviteeExclusivity?: boolean }

export interface CountryOption {
  key: string
  value: string
}

export interface Enrollment {
  course: Course
  expirationDate?: string
  enrollDate?: string
  invitationDate?: string
  status?: 'ENABLED' | 'EXPIRED'
  administrator?: boolean
  roles?: string[]
  unlimitedAccess?: boolean
  pending?: boolean
}

/**
 * The data of the screen that edits a participant's courses. In `courseSteps` and the `customStepAccess`
 * fields, the keys are the slugs of courses.
 */
export interface UpdateModel {
  /**
   * Adds fields that `HubParticipant` doesn't guarantee, so both can be missing.
   */
  participant: HubParticipant & { preferredCountry?: string; roles?: string[] }
  profileApi: string
  isOwnProfile: boolean
  updateTemplates?: { pending: boolean }
  enrollments: Enrollment[]
  newEnrollments: Course[]
  administeredCountries: CountryOption[]
  options: {
    courses: Course[]
    nonEnrolledCourses: Course[]
    courseSteps: Record<string, PrivateStep[]>
    roles: string[]
    regions: Region[]
    countries?: CountryOption[]
  }
  customStepAccess: Record<string, PrivateStep[]>
  /**
   * Keeps one flag for each course, so a change to the steps of one course doesn't mark the
   * others.
   */
  customStepAccessChanged: Record<string, boolean>
  /**
   * Holds a single step for each course, unlike `customStepAccess`, which holds a list.
   */
  customStepAccessModel: Record<string, PrivateStep>
  toggleCustomStepAccess(enrollment: Enrollment): void
  addCustomStepAccess(step: PrivateStep, courseSlug: string): void
  /**
   * Takes the whole course, whereas `addCustomStepAccess` takes only its slug.
   */
  reinvite(id: Id, course: Course): void
  save(): void
}
