import type { CourseStep } from './course-step'
import type { EvaluationTopic, ExamInstance, ExamQuestion } from './exam'
import type { PageMarkup } from './page-markup'
import type { StepTopic } from './topic-argument'

interface AnyStep extends Pick<CourseStep, 'id' | 'mandatory'> {
  content: { title: string }
  /** For invited learners only. */
  inviteeExclusivity?: boolean
  /** It has a library of its own. */
  hasAttachedLibraryFiles?: boolean
  /** Its discussion boards. */
  topics?: StepTopic[]
  /** The learner may go on to the steps around it; nothing is held back where it is left out. */
  canProceed?: boolean
}

export interface ContentStep extends AnyStep {
  type: 'CONTENT'
  content: { title: string; content?: PageMarkup }
}

export interface CertificateStep extends AnyStep {
  type: 'CERTIFICATE'
}

export interface SurveyQuestion {
  id: number
  type: 'OPENTEXT' | 'MULTIPLE_CHOICE'
  mandatory: boolean
  content: { question: string }
  /** What can be chosen. */
  answers?: { id: number; content: { answer: string } }[]
}

/** A stored answer: a text, or the id of what was chosen. */
export interface SurveyAnswer {
  questionId: number
  answer?: string
  answerId?: number
}

export interface SurveyStep extends AnyStep {
  type: 'SURVEY'
  questions: SurveyQuestion[]
  /** Absent until the learner has answered. */
  answers?: SurveyAnswer[]
}

export interface ExamStep extends AnyStep {
  type: 'EXAM' | 'MULTIPLE_CHOICE'
  evaluations?: EvaluationTopic[]
  /** The learner's attempts, in the order of the service. */
  instancies?: Pick<ExamInstance, 'id' | 'status'>[]
  /** The questions: the first in an exam, the second in a multiple choice one. */
  submissions?: ExamQuestion[]
  questions?: ExamQuestion[]
}

/** A step as it opens, with all that it holds. */
export type OpenStep = ContentStep | CertificateStep | SurveyStep | ExamStep
