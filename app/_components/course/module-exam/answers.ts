import { byOrder } from '@/_core/data/collection-manipulation'
import type { ExamAnswer, ExamQuestion, QuestionType } from '@/_core/data/records/exam'
import type { ExamStep } from '@/_core/data/records/open-step'
import { type Id, isSameId } from '@/_core/kernel/ids'
import type { Maybe } from '@/_core/kernel/optional'

/** What a learner has typed or chosen. */
export interface Entry {
  text: string
  /** The chosen options, or the stored files. */
  ids: Id[]
}

/** A file on its way to an answer; one that did not arrive stays, to be sent again. */
interface AnswerUpload {
  file: File
  /** In percent. */
  localProgress: number
  hasFailed: boolean
  cancel(): void
}

/** The answer to one question of an attempt, while the learner works on it. */
export interface Answer extends Entry {
  question: ExamQuestion
  type: QuestionType
  /** What the service holds, as `summary` writes it; absent while it holds nothing. */
  saved?: string
  /** It was asked to change or remove that, and may have done so without a word. */
  isInDoubt?: boolean
  /** What was sent since, and may have arrived without a word of it. */
  tried?: string[]
  /** The file that is on its way to it. */
  upload?: AnswerUpload
}

/** One empty answer for each question of a step, in their order. */
export function normalizeQuestions({ type, submissions, questions }: ExamStep): Answer[] {
  const usualType = type === 'EXAM' ? 'OPEN_TEXT' : type
  return (submissions?.length ? submissions : (questions ?? []))
    .toSorted(byOrder)
    .map((question) => ({ question, type: question.type ?? usualType, text: '', ids: [] }))
}

/** The same for two entries that say the same. */
export const summary = ({ text, ids }: Entry) => text.trim() || ids.toSorted().join(' ')

export type AnswerState = 'EMPTY' | 'NOT_SENT' | 'SAVED'

/** What differs from what the service holds is no answer yet. */
export function stateOf(answer: Answer): AnswerState {
  const entry = summary(answer)
  if (answer.saved === entry && !answer.isInDoubt) return 'SAVED'
  return entry ? 'NOT_SENT' : 'EMPTY'
}

export const isAnswered = (answer: Answer) => stateOf(answer) === 'SAVED'

export const selectNextQuestion = (answers: Answer[]) =>
  answers.find((answer) => !isAnswered(answer))

/** Whether the question accepts the entry. */
export function isComplete({ type, question, text, ids }: Answer) {
  if (type !== 'OPEN_TEXT') return ids.length > 0
  const { length } = text.trim()
  const { minLength, maxLength } = question
  return length > 0 && length >= (minLength ?? 0) && length <= (maxLength || Infinity)
}

export const isChoiceSelected = ({ ids }: Answer, id: Id) => ids.includes(id)

/** Chooses an option; where several may be chosen, a second time takes it back. */
export function selectChoice(answer: Answer, id: Id) {
  const { question, ids } = answer
  if (!question.acceptMultipleAnswers) return [id]
  return isChoiceSelected(answer, id) ? ids.filter((one) => one !== id) : [...ids, id]
}

/** An answer as it is sent. */
export function payloadOf({ type, question, text, ids }: Answer) {
  const entry = {
    OPEN_TEXT: { text: text.trim() },
    UPLOAD: { file: ids.join(' ') },
    MULTIPLE_CHOICE: { answer: ids },
  }
  return { type, question, ...entry[type] }
}

/** As the question has it: the answers come from another service. */
const ownId = ({ booleanAnswers }: ExamQuestion, id: Maybe<Id>) =>
  booleanAnswers?.find((choice) => isSameId(choice.id, id))?.id ?? id

const questionId = ({ submission, question }: ExamAnswer) => {
  const named = submission ?? question
  return typeof named === 'object' ? named?.id : named
}

/** Puts the answers that the service holds into those of the attempt. */
export function addAnswers(answers: Answer[], saved: ExamAnswer[] = []) {
  for (const one of saved) {
    const answer = answers.find(({ question }) => isSameId(question.id, questionId(one)))
    if (!answer) continue
    const { text, file, answers: choices } = one
    answer.text = text ?? ''
    answer.ids = file
      ? String(file).split(' ').map(Number)
      : (choices ?? []).flatMap((choice) => ownId(answer.question, choice.answer?.id) ?? [])
    answer.saved = summary(answer)
  }
}
