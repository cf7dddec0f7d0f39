import type { StepSummary } from '@/_core/data/records/course-step'
import type { ProfileSummary } from '@/_core/data/records/participant'
import type { Optional } from '@/_core/kernel/optional'
import { examTime } from './dates'

export interface Examinee {
  id: number
  profile?: ProfileSummary
}

/** An attempt at an exam, as an evaluator sees it. */
export type Attempt = { id: number; status: string } & Optional<{
  type: string
  startedAt: string
  finishedAt: string
  score: number
  profile: Examinee
  step: StepSummary & Optional<{ region: { name: string } }>
}>

export const dateOf = ({ finishedAt, startedAt }: Attempt) => examTime(finishedAt ?? startedAt)

export interface ExamListModel {
  exams: Attempt[]
  searchExams?: string
  options: { status: Record<string, boolean> }
  dropdown: { searchExamsFilter?: boolean }
  filterExams(exam: Attempt): boolean
  getToEvaluateCount(): number
  loadExams(): unknown
}
