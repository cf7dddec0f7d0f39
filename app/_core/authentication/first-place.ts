import type { RawParams } from '@uirouter/core'
import { landingState } from '../config/app'
import { scope } from '../kernel/scope'
import { hasScreen, router } from '../navigation/router'
import type { ReturnState } from '../session/session-token'
import { Data } from '../tenant/data'

const enrolment = 'app.course.enroll.home'

/** Creates a return state that reloads the screen and the hub, because both depend on the user. */
export const returnTo = (
  name: string,
  params: RawParams = router.globals.params,
  custom?: object,
): ReturnState => [
  name,
  { ...params, doBootstrap: true },
  { reload: true, location: 'replace', ...(custom && { custom }) },
]

/** Where a user lands after a sign-up: at the enrolment if the hub has only one course. */
export function firstPlace(params: RawParams = router.globals.params) {
  if (!scope.courses) return returnTo(landingState(), params, { waitsForCourses: true })
  const [course, other] = scope.courses
  const isOnlyCourse = course && !course.isDummy && !other && hasScreen(enrolment)
  if (!isOnlyCourse) return returnTo(landingState(), params)
  return returnTo(enrolment, { ...params, courseSlug: course.slug })
}

/**
 * Completes a return state from `firstPlace` that was created before the courses had loaded, because a
 * visitor tapped "Sign up" early.
 */
export async function withCoursesKnown(state: ReturnState) {
  if (typeof state === 'string' || !state[2]?.custom?.waitsForCourses) return state
  if (!scope.courses)
    await Data()
      .bootstrap()
      .catch(() => undefined)
  return firstPlace(state[1])
}
