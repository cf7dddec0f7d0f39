import { landingState } from '@/_core/config/app'
import { OC_CO_Enroll } from '@/_core/data/cavora-v1'
import { HttpFailure } from '@/_core/http/request'
import { isRecord } from '@/_core/kernel/fields'
import { router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'
import { AppLoading } from '@/_core/ui/app-loading'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Enrols the user, and opens the home screen, which shows the course among their own. */
export async function enroll({ id: courseId }: Course) {
  AppLoading().show()
  const message = await OC_CO_Enroll.create({}, { params: { courseId } }).then(
    () => undefined,
    errorMessageOf,
  )
  if (message) FeedbackNotifications().error(message)
  // Reload the courses for a user who is a learner now (or was before), because learners see more of them.
  const params = { doBootstrap: message ? undefined : true }
  await leaveEnrolment(params)
}

export const leaveEnrolment = (params = {}) =>
  router.stateService.go(landingState(), params, { reload: true, location: 'replace' })

const alreadyEnrolledCodes = ['ALREADY_REGISTERED', 'USER_ALREADY_ACTIVATED']
const notInvitedCodes = ['NOT_ALLOWED', 'ONLY_INVITED_PARTICIPANT_CAN_ENROLL_IN_THIS_COURSE']

/** Returns the message for a failed enrolment, or undefined if the user was enrolled already. */
function errorMessageOf(failure: unknown) {
  const body = failure instanceof HttpFailure && isRecord(failure.data) ? failure.data : {}
  // The error code is in the field `response` or `error`, depending on the service.
  const isOneOf = (codes: string[]) =>
    [body.response, body.error].some((code) => codes.includes(String(code)))
  if (isOneOf(alreadyEnrolledCodes)) return undefined
  return isOneOf(notInvitedCodes)
    ? 'ONLY_INVITED_PARTICIPANTS_CAN_ENROLL_IN_THIS_COURSE'
    : failureText(failure)
}
