export const MODULE_EXAM_CONSTANTS = {
  nav: {
    /**
     * The buttons below the exam in each of its phases, in order. Their names are also translation keys. In the phase
     * RESUME, the learner sees all their answers before they hand in the exam.
     */
    foot: {
      START: ['START_EXAM'],
      CONTINUE: ['CONTINUE_EXAM'],
      EXECUTION: ['CANCEL', 'NEXT_QUESTION'],
      RESUME: ['CANCEL', 'END_EXAM'],
      END: [],
      EVALUATION: [],
      ERROR: ['CANCEL', 'TRY_AGAIN'],
    },
    tabs: ['EVALUATION_TOPICS', 'EVALUATION_RULES', 'RESULTS'],
  },
} as const

type Nav = typeof MODULE_EXAM_CONSTANTS.nav
export type Phase = keyof Nav['foot']
export type FootControl = Nav['foot'][Phase][number]
export type ExamTab = Nav['tabs'][number]
