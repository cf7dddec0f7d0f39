import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { EvaluationTopic, ExamQuestion, ListedAttempt } from './exam'
import type { PageMarkup } from './page-markup'
import type { StepTopic } from './topic-argument'

type AnyStep<Type> = {
  id: number
  type: Type
  /** Whether the learner may continue to other steps. If it is missing, nothing is blocked. */
  canProceed?: boolean
} & Optional<{
  /** For surveys only: the steps after it are blocked until it is answered. */
  mandatory: boolean
  content: Optional<{ title: string }>
  /** Whether the step is for invited learners only. */
  inviteeExclusivity: boolean
  /** Whether the step has its own library. */
  hasAttachedLibraryFiles: boolean
  /** The discussion boards of the step. */
  topics: StepTopic[]
}>

export type ContentStep = AnyStep<'CONTENT'> &
  Optional<{
    content: Optional<{ title: string; content: PageMarkup }>
  }>

export type CertificateStep = AnyStep<'CERTIFICATE'>

type SurveyChoice = { id: Id } & Optional<{ content: Optional<{ answer: string }> }>

export type SurveyQuestion = {
  id: Id
  type: 'OPENTEXT' | 'MULTIPLE_CHOICE'
} & Optional<{
  mandatory: boolean
  content: Optional<{ question: string }>
  /** The possible answers. */
  answers: SurveyChoice[]
}>

/** A stored answer: a text, or the id of the chosen answer. */
export type SurveyAnswer = {
  questionId: Id
} & Optional<{
  answer: string
  answerId: Id
}>

export type SurveyStep = AnyStep<'SURVEY'> &
  Optional<{
    questions: SurveyQuestion[]
    /** Absent until the learner has answered. */
    answers: SurveyAnswer[]
    /** Whether `answers` exist. Pages of a hub can use this in expressions. */
    isAnswered: boolean
  }>

export type ExamStep = AnyStep<'EXAM' | 'MULTIPLE_CHOICE'> &
  Optional<{
    evaluations: EvaluationTopic[]
    /** The learner's attempts, in the order of the service. */
    instancies: ListedAttempt[]
    /** The questions: in `submissions` for an exam, in `questions` for a multiple choice exam. */
    submissions: ExamQuestion[]
    questions: ExamQuestion[]
  }>

/** A step with its full content, as loaded when it opens. */
export type OpenStep = ContentStep | CertificateStep | SurveyStep | ExamStep
