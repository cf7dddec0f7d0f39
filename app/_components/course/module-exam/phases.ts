import { type Answer, isAnswered, isComplete } from './answers'
import type { ExamPart } from './exam-parts'

export type Phase = 'START' | 'CONTINUE' | 'EXECUTION' | 'RESUME' | 'END' | 'EVALUATION' | 'ERROR'

/** What each phase shows. Nothing leads to the last two: who waits, or fails, stays where they are. */
export const partsOf: Record<Phase, ExamPart[]> = {
  START: ['mex-tabs', 'mex-foot'],
  CONTINUE: ['mex-tabs', 'mex-foot'],
  EXECUTION: ['mex-nav', 'mex-question', 'mex-foot'],
  RESUME: ['mex-resume', 'mex-foot'],
  END: ['mex-end'],
  EVALUATION: [],
  ERROR: ['mex-error', 'mex-foot'],
}

/** What leads from phase to phase, in order; each name is also the key of its text. */
export const footControls = {
  START: ['START_EXAM'],
  CONTINUE: ['CONTINUE_EXAM'],
  EXECUTION: ['CANCEL', 'NEXT_QUESTION'],
  RESUME: ['CANCEL', 'END_EXAM'],
  END: [],
  EVALUATION: [],
  ERROR: ['CANCEL', 'TRY_AGAIN'],
} as const satisfies Record<Phase, string[]>

export type FootControl = (typeof footControls)[Phase][number]

/** Whether the learner has something to do before a control can be used. */
export function isDisabled(control: FootControl, answers: Answer[], open?: Answer) {
  if (control === 'NEXT_QUESTION') return !open || !isComplete(open)
  if (control === 'END_EXAM') return !answers.every(isAnswered)
  return false
}
