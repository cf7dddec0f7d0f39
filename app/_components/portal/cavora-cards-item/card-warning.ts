import type { CardRecord } from './card-record'
import { readBody } from './read-body'

export interface CardWarning {
  icon: string
  /** The translation key of the warning. */
  message: string
  isAccessible: boolean
}

const steps = ['CERTIFICATE', 'CONTENT', 'EXAM', 'MULTIPLE_CHOICE', 'SURVEY']

const locked = {
  icon: 'fa fa-lock',
  message: 'YOU_HAVE_NOT_UNLOCKED_THIS_STEP',
  isAccessible: false,
}
const hint = (message: string) => ({
  icon: 'fas fa-exclamation-triangle',
  message,
  isAccessible: true,
})

/** Returns the reason why the card cannot show the record's text. Returns undefined if there is none. */
export function cardWarning(record: CardRecord, hasBody: boolean): CardWarning | undefined {
  const { type, content, unlocked } = record
  if (content && !content.excerpt && !content.description && readBody(content).isBlank) {
    return hint('YOU_CAN_NOT_SEE_THIS_CONTENT_IN_THE_SEARCH_RESULT')
  }
  if (hasBody || !type || !steps.includes(type)) return
  if (!unlocked) return locked
  if (type === 'SURVEY') return hint('YOU_MUST_ACCESS_THE_SURVEY_TO_SEE_ITS_CONTENT')
  if (type === 'EXAM' || type === 'MULTIPLE_CHOICE') {
    return hint('YOU_MUST_ACCESS_THE_EXAM_TO_SEE_ITS_CONTENT')
  }
}
