import type { RawParams } from '@uirouter/core'
import { landingState } from '../config/app'
import { scope } from '../kernel/scope'
import { hasScreen, router } from '../navigation/router'
import type { ReturnState } from '../session/session-token'
import { Data } from '../tenant/data'

const enrolment = 'app.course.enroll.home'

/** A screen that is entered anew, with the hub as its user sees it. */
export const returnTo = (
  name: string,
  params: RawParams = router.globals.params,
  custom?: object,
): ReturnState => [
  name,
  { ...params, doBootstrap: true },
  { reload: true, location: 'replace', ...(custom && { custom }) },
]

/** Whoever signs up in a hub with one course is there for that course. */
export function firstPlace(params: RawParams = router.globals.params) {
  if (!scope.courses) return returnTo(landingState(), params, { waitsForCourses: true })
  const [course, other] = scope.courses
  const isOnlyCourse = course && !course.isDummy && !other && hasScreen(enrolment)
  if (!isOnlyCourse) return returnTo(landingState(), params)
  return returnTo(enrolment, { ...params, courseSlug: course.slug })
}

/** A visitor can tap "Sign up" before the courses have come: then their first place is found now. */
export async function withCoursesKnown(state: ReturnState) {
  if (typeof state === 'string' || !state[2]?.custom?.waitsForCourses) return state
  if (!scope.courses)
    await Data()
      .bootstrap()
      .catch(() => undefined)
  return firstPlace(state[1])
}
