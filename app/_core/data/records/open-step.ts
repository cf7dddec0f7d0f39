import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { EvaluationTopic, ExamQuestion, ListedAttempt } from './exam'
import type { PageMarkup } from './page-markup'
import type { StepTopic } from './topic-argument'

type AnyStep<Type> = {
  id: number
  type: Type
  /** Whether the learner may go on to the steps after this one. If the field is missing, they may. */
  canProceed?: boolean
} & Optional<{
  /**
   * Whether learners must answer this survey before they can open the steps after it. Other steps don't have
   * this field.
   */
  mandatory: boolean
  content: Optional<{ title: string }>
  /** Whether the step is only for learners who were invited. */
  inviteeExclusivity: boolean
  /** Whether the step has a library with files of its own. */
  hasAttachedLibraryFiles: boolean
  /** The discussion boards on which learners talk about the step. */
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
    /** The learner's attempts at the exam, in the order in which the service sends them. */
    instancies: ListedAttempt[]
    /**
     * The questions of the exam. A multiple choice exam has them in `questions`, any other exam in
     * `submissions`.
     */
    submissions: ExamQuestion[]
    questions: ExamQuestion[]
  }>

/** A step of a course with its full content, which is loaded when the learner opens the step. */
export type OpenStep = ContentStep | CertificateStep | SurveyStep | ExamStep
