import type { ExamQuestion } from '@/_core/data/records/exam'
import { translate } from '@/_core/i18n/translate'

/** Returns the title of a question as HTML, or else its text. */
export const titleOf = ({ content }: ExamQuestion) =>
  content?.title?.trim() || content?.content?.trim() || translate('QUESTION')

/** Returns the text of a question as HTML, or else its title. */
export const textOf = (question: ExamQuestion) =>
  question.content?.content?.trim() || titleOf(question)
