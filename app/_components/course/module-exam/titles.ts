import type { ExamQuestion } from '@/_core/data/records/exam'
import { translate } from '@/_core/i18n/translate'

/** The name of a question, as HTML. */
export const titleOf = ({ content }: ExamQuestion) =>
  content?.title?.trim() || content?.content?.trim() || translate('QUESTION')

/** What a question asks, as HTML; some say it in their name alone. */
export const textOf = (question: ExamQuestion) =>
  question.content?.content?.trim() || titleOf(question)
