import { type Answer, isAnswered, isComplete } from './answers'
import type { ExamPart } from './exam-parts'
import type { FootControl, Phase } from './module-exam-constants'

/**
 * The views of each phase. EVALUATION and ERROR are never entered: the current phase stays while the exam is
 * evaluated, and after a failed request.
 */
export const partsOf: Record<Phase, ExamPart[]> = {
  START: ['mex-tabs', 'mex-foot'],
  CONTINUE: ['mex-tabs', 'mex-foot'],
  EXECUTION: ['mex-nav', 'mex-question', 'mex-foot'],
  RESUME: ['mex-resume', 'mex-foot'],
  END: ['mex-end'],
  EVALUATION: [],
  ERROR: ['mex-error', 'mex-foot'],
}

/** Whether a button is disabled because the open question, or another one, still needs an answer. */
export function isDisabled(control: FootControl, answers: Answer[], open?: Answer) {
  if (control === 'NEXT_QUESTION') return !open || !isComplete(open)
  if (control === 'END_EXAM') return !answers.every(isAnswered)
  return false
}
