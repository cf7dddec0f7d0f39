import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'
import type { StepSummary } from './course-step'

export type ExamStatus =
  | 'READY'
  | 'IN_PROGRESS'
  | 'WAIT_EVALUATION'
  | 'UNDER_EVALUATION'
  | 'UNFINISHED_EVALUATION'
  | 'FINISHED'

export type QuestionType = 'OPEN_TEXT' | 'UPLOAD' | 'MULTIPLE_CHOICE'

export type ExamChoice = {
  id: Id
} & Optional<{
  content: Optional<{ label: string; fileId: number }>
}>

export type ExamQuestion = {
  id: number
} & Optional<{
  /** The type of the step, where it is left out. */
  type: QuestionType
  order: number
  /** `content` is the question itself, in HTML. */
  content: Optional<{ title: string; description: string; content: string }>
  /** Of a text, in characters. */
  minLength: number
  maxLength: number
  /** Of a file: "pdf;doc". */
  allowedExtensions: string
  contentType: 'IMAGE' | 'VIDEO' | 'IMAGE_OR_VIDEO' | 'OTHER'
  /** Of a choice. */
  acceptMultipleAnswers: boolean
  /** "MEDIA": the choices are pictures or videos. */
  answerType: string
  booleanAnswers: ExamChoice[]
}>

/** The answer to one question, as it is saved and read back. */
export type ExamAnswer = Optional<{
  id: Id
  type: QuestionType
  /** One of these names its question: by the id, or by the record. */
  submission: Id | { id: Id }
  question: Id | { id: Id }
  text: string
  /** File ids, with a blank between them. */
  file: Id
  answers: Optional<{ answer: ExamChoice }>[]
}>

export type EvaluationTopic = Optional<{
  isActivated: boolean
  content: Optional<{ title: string; description: string }>
}>

/** One attempt at an exam. */
export type ExamInstance = {
  id: Id
  status: ExamStatus
} & Optional<{
  startedAt: string
  finishedAt: string
  score: number | string
  evaluator: Optional<{ profile: Optional<{ name: string }> }>
  /** What the evaluator wrote. */
  feedback: string
  evaluations: Optional<{ score: number; evaluation: EvaluationTopic }>[]
  /** The saved answers: the first in a multiple choice exam, the second in any other. */
  questions: ExamAnswer[]
  submissions: ExamAnswer[]
}>

/** An attempt as its step lists it. */
export type ListedAttempt = { id: Id } & Optional<{ status: ExamStatus }>

/** What a score leads to. */
export type StepUnlockRule = Optional<{
  type: string
  operator: string
  expectedValue: number | string
  /** The exam has to be taken again; otherwise the steps below open. */
  retake: boolean
  lockedSteps: StepSummary[]
}>
