import type { ExamQuestion } from '@/_core/data/records/exam'
import { translate } from '@/_core/i18n/translate'

/** Returns the title of an exam question as HTML. A question without a title returns its text instead. */
export const titleOf = ({ content }: ExamQuestion) =>
  content?.title?.trim() || content?.content?.trim() || translate('QUESTION')

/** Returns the text of an exam question as HTML. A question without a text returns its title instead. */
export const textOf = (question: ExamQuestion) =>
  question.content?.content?.trim() || titleOf(question)
