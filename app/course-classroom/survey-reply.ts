import { OC_CO_ST_Survey } from '@/_core/data/cavora-v1'
import { HubsCourseSteps } from '@/_core/data/cavora-v2'
import type { SurveyAnswer, SurveyQuestion } from '@/_core/data/records/open-step'
import { isEmpty } from '@/_core/forms/rules'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import type { Id } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/**
 * The answers to a survey as the service expects them: one for each question, in the order of the questions.
 */
export type SurveyReply = ({ id: Id } & Omit<SurveyAnswer, 'questionId'>)[]

/** Converts an answer to the service's format. A question without an answer has only its id. */
export function toReply({ id, type }: SurveyQuestion, entry?: Id): SurveyReply[number] {
  if (isEmpty(entry)) return { id }
  return type === 'OPENTEXT' ? { id, answer: String(entry) } : { id, answerId: entry }
}

/** Sends the answers to a survey. Returns the answers that the service has stored. */
export async function sendReply(reply: SurveyReply, courseId: number, courseStepId: number) {
  try {
    await OC_CO_ST_Survey.create(reply, { params: { courseId, courseStepId } })
  } catch (failure) {
    // Check whether the service has the answers anyway: it may have saved them although the request failed,
    // or the learner may have answered on another device.
    const stored = await readAnswers(courseId, courseStepId)
    if (stored) return stored
    FeedbackNotifications().error('SURVEY_FEEDBACK_ERROR')
    throw failure
  }
  FeedbackNotifications().success('SURVEY_FEEDBACK_SUCCESS')
  return reply.map(({ id, ...answer }): SurveyAnswer => ({ questionId: id, ...answer }))
}

async function readAnswers(courseId: number, hubsCoursesStepsId: number) {
  const step = await HubsCourseSteps.get({
    hubsSlug: scope.hub?.slug,
    hubsCoursesSlug: scope.courses?.find(({ id }) => id === courseId)?.slug,
    hubsCoursesStepsId,
  }).catch(reportUnexpected)
  return step?.type === 'SURVEY' ? step.answers : undefined
}
