import type { ExamAnswer, ExamInstance, StepUnlockRule } from '../../app/_core/data/records/exam.ts'

/** One person's attempt at the exam of a step. */
export interface ExamRecord extends Omit<ExamInstance, 'questions'> {
  stepId: number
  personId: number
  submissions: ExamAnswer[]
}

export const exams: ExamRecord[] = [
  { id: 801, stepId: 1207, personId: 41, status: 'READY', submissions: [] },
  { id: 802, stepId: 1209, personId: 41, status: 'READY', submissions: [] },
  {
    id: 803,
    stepId: 1803,
    personId: 41,
    status: 'FINISHED',
    score: 8,
    evaluator: { profile: { name: 'Tomas Verhulst' } },
    feedback: 'You stopped the round when the bell rang. That is the whole course in one answer.',
    submissions: [],
  },
]

/** By the id of the exam's step. */
export const unlockRules: Record<number, StepUnlockRule[]> = {
  1207: [
    {
      type: 'SCORE',
      operator: 'GREATER_THAN_OR_EQUAL',
      expectedValue: 6,
      retake: false,
      lockedSteps: [{ id: 1208, content: { title: 'When somebody chokes' } }],
    },
  ],
}
