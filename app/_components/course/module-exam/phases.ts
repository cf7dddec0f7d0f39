import { type Answer, isAnswered, isComplete } from './answers'
import type { ExamView } from './exam-views'
import type { FootControl, Phase } from './module-exam-constants'

/**
 * The views that the exam shows in each phase. The phases EVALUATION and ERROR never occur: the exam stays in
 * its current phase while it is evaluated, and after a failed request.
 */
export const viewsByPhase: Record<Phase, ExamView[]> = {
  START: ['mex-tabs', 'mex-foot'],
  CONTINUE: ['mex-tabs', 'mex-foot'],
  EXECUTION: ['mex-nav', 'mex-question', 'mex-foot'],
  RESUME: ['mex-resume', 'mex-foot'],
  END: ['mex-end'],
  EVALUATION: [],
  ERROR: ['mex-error', 'mex-foot'],
}

/**
 * Whether a button of the exam is disabled: "Next question" while the open question has no complete answer,
 * "End exam" while any answer is not saved.
 */
export function isDisabled(control: FootControl, answers: Answer[], open?: Answer) {
  if (control === 'NEXT_QUESTION') return !open || !isComplete(open)
  if (control === 'END_EXAM') return !answers.every(isAnswered)
  return false
}
