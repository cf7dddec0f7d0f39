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
  /** The type of the question. If it is missing, the question has the type of the exam itself. */
  type: QuestionType
  order: number
  /** The texts of the question. The field `content` in it is the question itself, in HTML. */
  content: Optional<{ title: string; description: string; content: string }>
  /** The minimum and maximum length of a written answer, in characters. */
  minLength: number
  maxLength: number
  /** The file types that an upload may have, such as "pdf;doc". */
  allowedExtensions: string
  contentType: 'IMAGE' | 'VIDEO' | 'IMAGE_OR_VIDEO' | 'OTHER'
  /** Whether the learner can select several choices. Only multiple choice questions have this field. */
  acceptMultipleAnswers: boolean
  /**
   * The kind of choices that a multiple choice question has. If it is "MEDIA", the choices are pictures or
   * videos.
   */
  answerType: string
  booleanAnswers: ExamChoice[]
}>

/** The answer to one question, as it is saved and read back. */
export type ExamAnswer = Optional<{
  id: Id
  type: QuestionType
  /**
   * The question that was answered, as an id or a record: in `submission` or in `question`, depending on the
   * type of exam.
   */
  submission: Id | { id: Id }
  question: Id | { id: Id }
  text: string
  /** The ids of the uploaded files, separated by spaces. */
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
  /** The evaluator's comment on the attempt. */
  feedback: string
  evaluations: Optional<{ score: number; evaluation: EvaluationTopic }>[]
  /** The saved answers: in `questions` for a multiple choice exam, in `submissions` for any other. */
  questions: ExamAnswer[]
  submissions: ExamAnswer[]
}>

/** The short form of a learner's attempt at an exam, without answers and result. */
export type ListedAttempt = { id: Id } & Optional<{ status: ExamStatus }>

/** What happens if an exam has a certain score. */
export type StepUnlockRule = Optional<{
  type: string
  operator: string
  expectedValue: number | string
  /** Whether the exam must be taken again. Otherwise `lockedSteps` are unlocked. */
  retake: boolean
  lockedSteps: StepSummary[]
}>
