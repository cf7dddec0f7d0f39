/*
 * Describes the data and actions that the views for evaluating an exam get as `vm`. The evaluator
 * scores the topics under `exam.step.evaluations`, while `questions` holds what the learner
 * answered and `section` names the part that is open.
 */
import type { Examinee, Attempt } from '@/_components/administration/attempt'
import type { StepUnlockRule } from '@/_core/data/records/exam'
import type { Optional } from '@/_core/kernel/optional'

export interface Topic {
  id: number
  content?: { title?: string; description?: string }
  /**
   * Belongs to one topic, so one topic can be busy while the others are not.
   */
  isBusy?: boolean
  /**
   * Returns the score that the evaluator has given for this topic of the exam. If `value` is passed, sets the
   * score first.
   */
  score(value?: number): number | undefined
}

type Choice = Optional<{
  content: { label: string }
  value: boolean
  isChecked: boolean
  isCorrect: boolean
  isWrong: boolean
}>

/**
 * A question carries only the fields that suit its type: an open question can have `text` and no
 * `booleanAnswers`.
 */
export type Question = Optional<{
  content: { title: string }
  type: 'OPEN_TEXT' | 'UPLOAD' | 'MULTIPLE_CHOICE'
  text: string
  file: number
  booleanAnswers: Choice[]
  isOpen: boolean
}>

export interface EvaluationModel {
  exam: Attempt & {
    feedback?: string
    evaluatedAt?: string
    evaluator?: { profile?: { name?: string } }
    step: { evaluations?: Topic[] }
  }
  user: Examinee
  profileApi: string
  examHistory: Attempt[]
  dropdown: { history?: boolean }
  section?: string
  questions: Question[]
  rules: (StepUnlockRule & { matches?: boolean })[]
  hasManualEvaluation: boolean
  scoreSystem: { minValue: number; maxValue: number }
  /**
   * Undefined means that there is no total yet, which differs from a total of 0.
   */
  totalScore(): number | undefined
  averageScore(): number | undefined
  toggleSection(section: string): void
  evaluate(topic: Topic): void
  evaluateFinish(): void
}
