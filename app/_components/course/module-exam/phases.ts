import { type Answer, isAnswered, isComplete } from './answers'

export type Phase = 'START' | 'CONTINUE' | 'EXECUTION' | 'RESUME' | 'END'

/** What leads from phase to phase, in order; each name is also the key of its text. */
export const footControls = {
  START: ['START_EXAM'],
  CONTINUE: ['CONTINUE_EXAM'],
  EXECUTION: ['CANCEL', 'NEXT_QUESTION'],
  RESUME: ['CANCEL', 'END_EXAM'],
  END: [],
} as const satisfies Record<Phase, string[]>

export type FootControl = (typeof footControls)[Phase][number]

/** Whether the learner has something to do before a control can be used. */
export function isDisabled(control: FootControl, answers: Answer[], open?: Answer) {
  if (control === 'NEXT_QUESTION') return !open || !isComplete(open)
  if (control === 'END_EXAM') return !answers.every(isAnswered)
  return false
}
