import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { EvaluationTopic, ExamQuestion, ListedAttempt } from './exam'
import type { PageMarkup } from './page-markup'
import type { StepTopic } from './topic-argument'

type AnyStep<Type> = {
  id: number
  type: Type
  /** The learner may go on to the steps around it; nothing is held back where it is left out. */
  canProceed?: boolean
} & Optional<{
  /** Of a survey: it holds back the steps after it until it is answered. */
  mandatory: boolean
  content: Optional<{ title: string }>
  /** For invited learners only. */
  inviteeExclusivity: boolean
  /** It has a library of its own. */
  hasAttachedLibraryFiles: boolean
  /** Its discussion boards. */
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
  /** What can be chosen. */
  answers: SurveyChoice[]
}>

/** A stored answer: a text, or the id of what was chosen. */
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
    /** The same in a word, for what hubs write. */
    isAnswered: boolean
  }>

export type ExamStep = AnyStep<'EXAM' | 'MULTIPLE_CHOICE'> &
  Optional<{
    evaluations: EvaluationTopic[]
    /** The learner's attempts, in the order of the service. */
    instancies: ListedAttempt[]
    /** The questions: the first in an exam, the second in a multiple choice one. */
    submissions: ExamQuestion[]
    questions: ExamQuestion[]
  }>

/** A step as it opens, with all that it holds. */
export type OpenStep = ContentStep | CertificateStep | SurveyStep | ExamStep
