import type { ExamQuestion } from '@/_core/data/records/exam'
import { translate } from '@/_core/i18n/translate'
import { stripTags } from '@/_core/markup/strip-tags'

/** The name of a question, on one line. */
export const titleOf = ({ content }: ExamQuestion) =>
  stripTags(content?.title || content?.content || '').trim() || translate('QUESTION')

/** What a question asks, in plain text; some say it in their name alone. */
export const textOf = (question: ExamQuestion) =>
  stripTags(question.content?.content ?? '').trim() || titleOf(question)
