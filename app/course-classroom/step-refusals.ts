import { HttpFailure } from '@/_core/http/request'
import { verdictOf } from '@/_core/http/verdict'
import { isRecord } from '@/_core/kernel/fields'

/** What to do when the service opens no step. Without `redirectTo`, the user goes to the home screen. */
export interface Refusal {
  /** A translation key. */
  banner?: string
  redirectTo?: string
}

/** By the error code of the service. All codes except the last one concern more than a single step. */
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

const isKnown = (failure: unknown) => Object.hasOwn(refusals, refusalCode(failure))

/**
 * Whether the service has definitely refused to open the step. After a lost connection, a server error or an
 * expired token, the request can be repeated.
 */
export function isRefusal(failure: unknown) {
  return !(failure instanceof HttpFailure) || isKnown(failure) || verdictOf(failure) !== 'failed'
}

/** Whether the refusal concerns only this step, so that another one may still open. */
export function isOfOneStep(failure: unknown) {
  const { status = 401 } = failure as HttpFailure
  return refusalCode(failure) === 'ACCESS_DENIED' || (!isKnown(failure) && status !== 401)
}
