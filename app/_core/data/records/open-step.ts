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
  /**
   * Whether learners must answer this survey before they can open the steps after it. Other steps don't have
   * this field.
   */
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
  /** The answers that a learner can choose from. */
  answers: SurveyChoice[]
}>

/**
 * A learner's answer to a question of a survey: either the text that they wrote (`answer`), or the id of the
 * answer that they chose (`answerId`).
 */
export type SurveyAnswer = {
  questionId: Id
} & Optional<{
  answer: string
  answerId: Id
}>

export type SurveyStep = AnyStep<'SURVEY'> &
  Optional<{
    questions: SurveyQuestion[]
    /** The learner's answers. The field is missing if they haven't answered the survey yet. */
    answers: SurveyAnswer[]
    /**
     * Whether the learner has answered the survey. The app adds this field so that expressions in a hub's
     * pages can use it.
     */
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
