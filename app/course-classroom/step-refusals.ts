import { HttpFailure } from '@/_core/http/request'
import { classifyFailure } from '@/_core/http/classify-failure'
import { isRecord } from '@/_core/kernel/fields'

/** How the app reacts if the service does not let the learner open any step of a course. */
export interface Refusal {
  /** The translation key of the message to show. Without it, no message is shown. */
  banner?: string
  redirectTo?: string
}

/**
 * The reaction to each error code with which the service refuses a step. All codes except ACCESS_DENIED
 * concern the whole course or the user, so that no other step can open either.
 */
const refusals: Record<string, Refusal> = {
  CAVORA_NOT_FOUND: {},
  COURSE_NOT_FOUND: {},
  REGION_NOT_FOUND: {},
  USER_NOT_FOUND: {},
  YOU_ARE_BLOCKED: { banner: 'FEEDBACK_YOU_ARE_BLOCKED' },
  UNAUTHORIZED: { redirectTo: 'app.course.enroll.home' },
  NO_STEPS_AVAILABLE: { banner: 'FEEDBACK_NO_STEPS_AVAILABLE' },
  COURSE_HAS_EXPIRED: {},
  ACCESS_DENIED: { banner: 'FEEDBACK_ACCESS_DENIED' },
}

/** Returns the error code of a failed response. */
export function refusalCode(failure: unknown): string {
  const data = (failure as { data?: unknown } | undefined)?.data
  return isRecord(data) ? String(data.error) : ''
}

export const refusalOf = (code: string): Refusal =>
  Object.hasOwn(refusals, code) ? refusals[code]! : { banner: 'FEEDBACK_STEPS_NOT_FOUND' }

const hasKnownCode = (failure: unknown) => Object.hasOwn(refusals, refusalCode(failure))

/**
 * Whether the service has definitely refused to open the step. After a lost connection, a server error or an
 * expired token, the request can be repeated.
 */
export function isRefusal(failure: unknown) {
  return (
    !(failure instanceof HttpFailure) ||
    hasKnownCode(failure) ||
    classifyFailure(failure) !== 'failed'
  )
}

/** Whether the refusal concerns only this step, so that another one may still open. */
export function concernsOnlyThisStep(failure: unknown) {
  const { status = 401 } = failure as HttpFailure
  return refusalCode(failure) === 'ACCESS_DENIED' || (!hasKnownCode(failure) && status !== 401)
}
