import type { ExamQuestion } from '@/_core/data/records/exam'
import { stripTags } from '@/_core/markup/strip-tags'

/** A question on one line; most say in their title what they ask. */
export const titleOf = ({ content }: ExamQuestion) =>
  stripTags(content.title || content.content || '').trim()
