import type { ExamStatus } from './records/exam'

/** The learner can still answer. */
export const isOpen = (status: ExamStatus) => status === 'READY' || status === 'IN_PROGRESS'

const done: ExamStatus[] = [
  'WAIT_EVALUATION',
  'UNDER_EVALUATION',
  'UNFINISHED_EVALUATION',
  'FINISHED',
]

/** It was handed in. The service has further statuses, which are neither open nor done. */
export const isDone = (status: ExamStatus) => done.includes(status)
