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
  /** The file extensions that are allowed if the learner answers by uploading a file, such as "pdf;doc". */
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

/** A learner's answer to one question of an exam, in the form in which the app saves and loads it. */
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

/** A learner's attempt at an exam, with the answers and the result. */
export type ExamInstance = {
  id: Id
  status: ExamStatus
} & Optional<{
  startedAt: string
  finishedAt: string
  score: number | string
  evaluator: Optional<{ profile: Optional<{ name: string }> }>
  /** The evaluator's comment on the learner's answers. */
  feedback: string
  evaluations: Optional<{ score: number; evaluation: EvaluationTopic }>[]
  /**
   * The learner's saved answers. A multiple choice exam has them in `questions`, any other exam in
   * `submissions`.
   */
  questions: ExamAnswer[]
  submissions: ExamAnswer[]
}>

/** The short form of a learner's attempt at an exam, without answers and result. */
export type ListedAttempt = { id: Id } & Optional<{ status: ExamStatus }>

/**
 * A rule that applies if the score of an exam meets a condition, such as "greater than 5". It unlocks other
 * steps of the course, or makes the learner take the exam again.
 */
export type StepUnlockRule = Optional<{
  type: string
  operator: string
  expectedValue: number | string
  /** If true, the learner must take the exam again. If false, the rule unlocks the steps in `lockedSteps`. */
  retake: boolean
  lockedSteps: StepSummary[]
}>
