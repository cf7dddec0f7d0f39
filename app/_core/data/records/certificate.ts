import type { Optional } from '../../kernel/optional'
import type { Course } from '../../tenant/course'
import type { Hub } from '../../tenant/hub'
import type { StepSummary } from './course-step'

/**
 * A learner's certificate for a course. Any field, such as the file, may be missing for a moment after the
 * issue.
 */
export type StepCertificate = Optional<{
  identifier: string
  issuedAt: string
  fileId: number
}>

/** The data of a certificate that anybody with its identifier may see. `icon` and `logo` are file ids. */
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
