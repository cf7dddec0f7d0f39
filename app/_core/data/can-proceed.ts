import { scope } from '../kernel/scope'
import { leadsHub } from '../session/leads-hub'
import { isOpen } from './exam-status'
import type { CourseStep } from './records/course-step'
import type { OpenStep } from './records/open-step'

/** Whether a survey keeps the user from going on. Who leads the hub cannot answer it, and is free. */
export const holdsBack = ({ mandatory, answered }: Pick<CourseStep, 'mandatory' | 'answered'>) =>
  Boolean(mandatory) && !answered && !leadsHub(scope)

/** Whether a learner may go on from a step as it arrives. Who leads the hub is held back by less. */
export function canProceed(step: OpenStep): boolean {
  switch (step.type) {
    case 'SURVEY':
      return !holdsBack({ mandatory: step.mandatory, answered: Boolean(step.answers) })
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return (step.instancies ?? []).some(
        ({ status }) => leadsHub(scope) || (status && !isOpen(status)),
      )
    default:
      return true
  }
}
