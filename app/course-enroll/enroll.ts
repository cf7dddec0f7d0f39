import { landingState } from '@/_core/config/app'
import { OC_CO_Enroll } from '@/_core/data/cavora-v1'
import { HttpFailure } from '@/_core/http/request'
import { isRecord } from '@/_core/kernel/fields'
import { router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { AppLoading } from '@/_core/ui/app-loading'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Enrols the user, and leads on to where they find the course among their own. */
export async function enroll({ id: courseId }: Course) {
  AppLoading().show()
  const message = await OC_CO_Enroll.create({}, { params: { courseId } }).then(
    () => undefined,
    messageOf,
  )
  if (message) FeedbackNotifications().error(message)
  // Whoever is in now, or was all along, gets the courses as their learner sees them.
  const params = { doBootstrap: message ? undefined : true }
  await leaveEnrolment(params)
}

export const leaveEnrolment = (params = {}) =>
  router.stateService.go(landingState(), params, { reload: true, location: 'replace' })

const known = ['ALREADY_REGISTERED', 'USER_ALREADY_ACTIVATED']
const uninvited = ['NOT_ALLOWED', 'ONLY_INVITED_PARTICIPANT_CAN_ENROLL_IN_THIS_COURSE']

/** What a refusal means to the user; nothing when they are a learner of the course already. */
function messageOf(failure: unknown) {
  const body = failure instanceof HttpFailure && isRecord(failure.data) ? failure.data : {}
  // Either may hold the code.
  const isOneOf = (codes: string[]) =>
    [body.response, body.error].some((code) => codes.includes(String(code)))
  if (isOneOf(known)) return undefined
  return isOneOf(uninvited) ? 'ONLY_INVITED_PARTICIPANTS_CAN_ENROLL_IN_THIS_COURSE' : failureText()
}
