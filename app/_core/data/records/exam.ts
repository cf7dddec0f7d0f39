export type ExamStatus =
  | 'READY'
  | 'IN_PROGRESS'
  | 'WAIT_EVALUATION'
  | 'UNDER_EVALUATION'
  | 'UNFINISHED_EVALUATION'
  | 'FINISHED'

export interface ExamChoice {
  id: number
  content: { label?: string; fileId?: number }
}

export interface ExamQuestion {
  id: number
  /** The type of the step, where it is left out. */
  type?: 'OPEN_TEXT' | 'UPLOAD' | 'MULTIPLE_CHOICE'
  order: number
  /** `content` is the question itself, in HTML. */
  content: { title?: string; description?: string; content?: string }
  /** Of a text, in characters. */
  minLength?: number
  maxLength?: number
  /** Of a file: "pdf;doc". */
  allowedExtensions?: string
  contentType?: 'IMAGE' | 'VIDEO' | 'IMAGE_OR_VIDEO' | 'OTHER'
  /** Of a choice. */
  acceptMultipleAnswers?: boolean
  /** "MEDIA": the choices are pictures or videos. */
  answerType?: string
  booleanAnswers?: ExamChoice[]
}

/** The answer to one question, as it is saved and read back. */
export interface ExamAnswer {
  id?: number
  type: 'OPEN_TEXT' | 'UPLOAD' | 'MULTIPLE_CHOICE'
  /** The id of its question stands in one of these. */
  submission?: number
  question?: number
  text?: string
  /** File ids, with a blank between them. */
  file?: string
  answers?: { answer: ExamChoice }[]
}

export interface EvaluationTopic {
  isActivated: boolean
  content: { title: string; description: string }
}

/** One attempt at an exam. */
export interface ExamInstance {
  id: number
  status: ExamStatus
  startedAt?: string
  finishedAt?: string
  score?: number
  evaluator?: { profile: { name: string } }
  /** What the evaluator wrote. */
  feedback?: string
  evaluations?: { score: number; evaluation: EvaluationTopic }[]
  /** The saved answers: the first in a multiple choice exam, the second in any other. */
  questions?: ExamAnswer[]
  submissions?: ExamAnswer[]
}

/** What a score leads to. */
export interface StepUnlockRule {
  type: string
  operator: string
  expectedValue: number
  /** The exam has to be taken again; otherwise the steps below open. */
  retake: boolean
  lockedSteps: { id: number; content: { title: string } }[]
}
