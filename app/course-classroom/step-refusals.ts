import { HttpFailure } from '@/_core/http/request'
import { verdictOf } from '@/_core/http/verdict'
import { isRecord } from '@/_core/kernel/fields'

/** What follows when the service opens no step. Without a target, the user goes to the landing screen. */
export interface Refusal {
  /** A translation key. */
  banner?: string
  redirectTo?: string
}

/** By the code of the service. All but the last speak of more than one step. */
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

/** The code in a failed answer. */
export function refusalCode(failure: unknown): string {
  const data = (failure as { data?: unknown } | undefined)?.data
  return isRecord(data) ? String(data.error) : ''
}

export const refusalOf = (code: string): Refusal =>
  Object.hasOwn(refusals, code) ? refusals[code]! : { banner: 'FEEDBACK_STEPS_NOT_FOUND' }

const isKnown = (failure: unknown) => Object.hasOwn(refusals, refusalCode(failure))

/**
 * Whether the service has decided that nothing opens. A lost connection, a fault of the service and a
 * token that has run out say nothing of the steps: they can be asked for again.
 */
export function isRefusal(failure: unknown) {
  return !(failure instanceof HttpFailure) || isKnown(failure) || verdictOf(failure) !== 'failed'
}

/** Whether another step of the course may open all the same. */
export function isOfOneStep(failure: unknown) {
  const { status = 401 } = failure as HttpFailure
  return refusalCode(failure) === 'ACCESS_DENIED' || (!isKnown(failure) && status !== 401)
}
