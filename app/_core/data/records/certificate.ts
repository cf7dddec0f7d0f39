import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { Hub } from '../../tenant/hub'
import type { StepSummary } from './course-step'

/** What a learner got for a course. The file, and all else, may follow a moment after the issue. */
export type StepCertificate = Optional<{
  identifier: string
  issuedAt: string
  fileId: number
}>

/** What everybody may know who has the identifier. Pictures are file ids. */
export type IssuedCertificate = {
  identifier: string
} & Optional<{
  issuedAt: string
  icon: number
  logo: number
  primaryColor: string
  primaryColorInverse: string
  step: StepSummary
  profile: Optional<{ profile: Optional<{ name: string }> }>
  course: Pick<Course, 'slug' | 'content'>
  hub: Pick<Hub, 'slug' | 'legalName'>
}>
