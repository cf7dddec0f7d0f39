import { scope } from '../kernel/scope'
import { leadsHub } from '../session/leads-hub'
import { isOpen } from './exam-status'
import type { OpenStep } from './records/open-step'

/** Whether a learner may go on from a step as it arrives. Who leads the hub is held back by less. */
export function canProceed(step: OpenStep): boolean {
  const isLeader = leadsHub(scope)
  switch (step.type) {
    case 'SURVEY':
      return Boolean(step.answers) || !step.mandatory || isLeader
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return (step.instancies ?? []).some(({ status }) => isLeader || (status && !isOpen(status)))
    default:
      return true
  }
}
