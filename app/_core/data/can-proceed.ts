import { scope } from '../kernel/scope'
import '../tenant/tenant-scope'
import type { ExamStatus } from './records/exam'
import type { OpenStep } from './records/open-step'

const open: ExamStatus[] = ['READY', 'IN_PROGRESS']

/** Whether a learner may go on from a step as it arrives. Who leads the hub is held back by less. */
export function canProceed(step: OpenStep): boolean {
  const isLeader = scope.isAdministrator || scope.isEvaluator || false
  switch (step.type) {
    case 'SURVEY':
      return Boolean(step.answers) || !step.mandatory || isLeader
    case 'EXAM':
    case 'MULTIPLE_CHOICE':
      return (step.instancies ?? []).some(({ status }) => isLeader || !open.includes(status))
    default:
      return true
  }
}
