import type { RawParams } from '@uirouter/core'
import { landingState } from '../config/app'
import { reportUnexpected } from '../http/report-unexpected'
import { scope } from '../kernel/scope'
import { hasScreen, router } from '../navigation/router'
import type { ReturnState } from '../session/session-token'
import { Data } from '../tenant/data'

const enrolment = 'app.course.enroll.home'

/**
 * Creates a return state, which is the screen to open after a sign-in or sign-out. It reloads that screen
 * and the hub, because both depend on the user.
 */
export const reloadingState = (
  name: string,
  params: RawParams = router.globals.params,
  custom?: object,
): ReturnState => [
  name,
  { ...params, doBootstrap: true },
  { reload: true, location: 'replace', ...(custom && { custom }) },
]

/**
 * Returns the screen to open after a sign-up: the enrolment if the hub has only one course, or else the
 * landing screen.
 */
export function stateAfterSignUp(params: RawParams = router.globals.params) {
  if (!scope.courses) return reloadingState(landingState(), params, { waitsForCourses: true })
  const [course, other] = scope.courses
  const isOnlyCourse = course && !course.isDummy && !other && hasScreen(enrolment)
  if (!isOnlyCourse) return reloadingState(landingState(), params)
  return reloadingState(enrolment, { ...params, courseSlug: course.slug })
}

/**
 * Determines the screen after a sign-up once the courses have loaded. `stateAfterSignUp` could not do so
 * if the visitor tapped "Sign up" before that.
 */
export async function resolveStateAfterSignUp(state: ReturnState) {
  if (typeof state === 'string' || !state[2]?.custom?.waitsForCourses) return state
  if (!scope.courses) await Data().bootstrap().catch(reportUnexpected)
  return stateAfterSignUp(state[1])
}
