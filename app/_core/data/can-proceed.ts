import { scope } from '../kernel/scope'
import { isHubStaff } from '../session/is-hub-staff'
import { isOpen } from './exam-status'
import type { CourseStep } from './records/course-step'
import type { OpenStep } from './records/open-step'

/**
 * Whether a survey blocks the steps after it. Administrators and evaluators can't answer surveys, so they are
 * never blocked.
 */
export const blocksProgress = ({
  mandatory,
  answered,
}: Pick<CourseStep, 'mandatory' | 'answered'>) =>
  Boolean(mandatory) && !answered && !isHubStaff(scope)

/**
 * Whether the user may go on to the steps after this one. Learners must first answer a mandatory survey or
 * hand in an exam. Administrators and evaluators can pass every survey, and every exam that has at least one
 * attempt.
 */
export function canProceed(step: OpenStep): boolean {
  switch (step.type) {
    case 'SURVEY':
      return !blocksProgress({ mandatory: step.mandatory, answered: Boolean(step.answers) })
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return (step.instancies ?? []).some(
        ({ status }) => isHubStaff(scope) || (status && !isOpen(status)),
      )
    default:
      return true
  }
}
