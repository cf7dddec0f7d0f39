import type { Article } from '../../app/_core/data/records/article.ts'
import type { HubCourse } from '../../app/_core/data/records/course-details.ts'
import type * as Exam from '../../app/_core/data/records/exam.ts'
import type { HubTag } from '../../app/_core/data/records/hub-tag.ts'
import type { LibraryItem } from '../../app/_core/data/records/library-item.ts'
import type { ExamStep, SurveyStep } from '../../app/_core/data/records/open-step.ts'
import type { HubParticipant } from '../../app/_core/data/records/participant.ts'
import type { SentNetwork } from '../../app/_core/data/records/social-network.ts'
import type { TopicArgument } from '../../app/_core/data/records/topic-argument.ts'
import type { SentEntry } from '../../app/_core/data/records/network-entry.ts'
import { required, type Shape } from './shape.ts'

/*
 * The required fields of records that are part of several responses. If `platform.responseMode` is 'sparse',
 * the platform removes all other fields.
 */

/** The required fields of a record of which the app needs only the id. */
export const id = { id: true } as const

export const tag: Shape<HubTag> = { id: true, slug: true }
export const article: Shape<Article> = {
  id: true,
  slug: true,
  tags: tag,
  content: { images: id },
}
export const libraryItem: Shape<LibraryItem> = {
  id: true,
  type: true,
  files: id,
  tags: tag,
  steps: id,
  writeRoles: id,
}
export const hubCourse: Shape<HubCourse> = { id: true, slug: true, tags: tag }
export const participant: Shape<HubParticipant> = { id: true, administeredRegions: id, profile: id }
export const network: Shape<SentNetwork> = { id: true, instanceId: true, roles: id }

export const entry: Shape<SentEntry> = {
  token: true,
  profile: id,
  attachments: { file: required(id) },
  get repost() {
    return entry
  },
}

export const argument: Shape<TopicArgument> = {
  id: true,
  topic: id,
  profile: id,
  get children() {
    return argument
  },
}

export const surveyStep: Shape<SurveyStep> = {
  id: true,
  type: true,
  topics: id,
  questions: { id: true, type: true, answers: id },
  answers: { questionId: true },
}

const question: Shape<Exam.ExamQuestion> = { id: true, booleanAnswers: id }
export const examAnswer: Shape<Exam.ExamAnswer> = { answers: { answer: id } }
export const attempt: Shape<Exam.ExamInstance> = {
  id: true,
  status: true,
  questions: examAnswer,
  submissions: examAnswer,
}
export const examStep: Shape<ExamStep> = {
  id: true,
  type: true,
  topics: id,
  instancies: id,
  questions: question,
  submissions: question,
}
