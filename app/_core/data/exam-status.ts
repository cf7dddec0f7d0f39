import type { ExamStatus } from './records/exam'

/** Whether an exam with this status is open, so that the learner can still answer its questions. */
export const isOpen = (status: ExamStatus) => status === 'READY' || status === 'IN_PROGRESS'

const done: ExamStatus[] = [
  'WAIT_EVALUATION',
  'UNDER_EVALUATION',
  'UNFINISHED_EVALUATION',
  'FINISHED',
]

/** Whether an exam with this status was handed in. */
export const isDone = (status: ExamStatus) => done.includes(status)
