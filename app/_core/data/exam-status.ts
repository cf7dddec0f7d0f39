import type { ExamStatus } from './records/exam'

/** The learner can still answer. */
export const isOpen = (status: ExamStatus) => status === 'READY' || status === 'IN_PROGRESS'
