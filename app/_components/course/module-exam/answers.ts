import { byOrder } from '@/_core/data/collection-manipulation'
import type { ExamAnswer, ExamQuestion, QuestionType } from '@/_core/data/records/exam'
import type { ExamStep } from '@/_core/data/records/open-step'
import { type Id, isSameId } from '@/_core/kernel/ids'
import type { Maybe } from '@/_core/kernel/optional'

/** What a learner has entered as an answer: a text, or the chosen options or files. */
export interface Entry {
  text: string
  /** The ids of the chosen options, or of the uploaded files. */
  ids: Id[]
}

/** The upload of a file for an answer. A failed upload is kept, so that the learner can retry it. */
interface AnswerUpload {
  file: File
  /** The progress of the upload, in percent. */
  localProgress: number
  hasFailed: boolean
  cancel(): void
}

/** The answer to one question of an attempt, while the learner works on it. */
export interface Answer extends Entry {
  question: ExamQuestion
  type: QuestionType
  /** The answer that the service has stored, as a text from `comparableText`. undefined if there is none. */
  saved?: string
  /**
   * Whether it is uncertain what the service has stored, because a request to change or remove the answer is
   * pending or has failed.
   */
  isSaveUncertain?: boolean
  /**
   * Newer versions of this answer that were sent without a successful response. The service may have stored
   * any of them.
   */
  unconfirmedVersions?: string[]
  /** The current upload, or the last one if it has failed. */
  upload?: AnswerUpload
}

/** Returns an empty answer for each question of a step, in the order of the questions. */
export function normalizeQuestions({ type, submissions, questions }: ExamStep): Answer[] {
  const defaultType = type === 'EXAM' ? 'OPEN_TEXT' : type
  return (submissions?.length ? submissions : (questions ?? []))
    .toSorted(byOrder)
    .map((question) => ({ question, type: question.type ?? defaultType, text: '', ids: [] }))
}

/**
 * Returns an answer as a text, to compare it with others. The order of the chosen options or files makes no
 * difference.
 */
export const comparableText = ({ text, ids }: Entry) => text.trim() || ids.toSorted().join(' ')

export type AnswerState = 'EMPTY' | 'NOT_SENT' | 'SAVED'

/**
 * Returns "SAVED" only if the service has stored exactly this answer. An answer with another state must be
 * sent again.
 */
export function stateOf(answer: Answer): AnswerState {
  const entry = comparableText(answer)
  if (answer.saved === entry && !answer.isSaveUncertain) return 'SAVED'
  return entry ? 'NOT_SENT' : 'EMPTY'
}

export const isAnswered = (answer: Answer) => stateOf(answer) === 'SAVED'

export const selectNextQuestion = (answers: Answer[]) =>
  answers.find((answer) => !isAnswered(answer))

/** Whether an answer meets the rules of its question, such as the minimum length of a text. */
export function isComplete({ type, question, text, ids }: Answer) {
  if (type !== 'OPEN_TEXT') return ids.length > 0
  const { length } = text.trim()
  const { minLength, maxLength } = question
  return length > 0 && length >= (minLength ?? 0) && length <= (maxLength || Infinity)
}

export const isChoiceSelected = ({ ids }: Answer, id: Id) => ids.includes(id)

/**
 * Returns the chosen options of a question after a tap on one of them. If several are allowed, a second tap
 * deselects an option.
 */
export function selectChoice(answer: Answer, id: Id) {
  const { question, ids } = answer
  if (!question.acceptMultipleAnswers) return [id]
  return isChoiceSelected(answer, id) ? ids.filter((one) => one !== id) : [...ids, id]
}

/** Returns an answer in the format that the service expects. */
export function payloadOf({ type, question, text, ids }: Answer) {
  const entry = {
    OPEN_TEXT: { text: text.trim() },
    UPLOAD: { file: ids.join(' ') },
    MULTIPLE_CHOICE: { answer: ids },
  }
  return { type, question, ...entry[type] }
}

/**
 * Returns the id of an option with the type that it has in the question, because ids are compared strictly.
 * Stored answers come from another service, which may send "81" instead of 81.
 */
const optionIdOf = ({ booleanAnswers }: ExamQuestion, id: Maybe<Id>) =>
  booleanAnswers?.find((choice) => isSameId(choice.id, id))?.id ?? id

const questionId = ({ submission, question }: ExamAnswer) => {
  const named = submission ?? question
  return typeof named === 'object' ? named?.id : named
}

/** Copies the answers that the service has stored into the answers of an attempt at the exam. */
export function addAnswers(answers: Answer[], saved: ExamAnswer[] = []) {
  for (const one of saved) {
    const answer = answers.find(({ question }) => isSameId(question.id, questionId(one)))
    if (!answer) continue
    const { text, file, answers: choices } = one
    answer.text = text ?? ''
    answer.ids = file
      ? String(file).split(' ').map(Number)
      : (choices ?? []).flatMap((choice) => optionIdOf(answer.question, choice.answer?.id) ?? [])
    answer.saved = comparableText(answer)
  }
}
