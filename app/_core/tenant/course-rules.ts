import type { SharedScope } from '../kernel/scope'
import { leadsHub } from '../session/leads-hub'
import type { Course } from './course'
import './tenant-scope'

/** The user's roles in the hub, as on the shared scope. */
type HubUser = Pick<SharedScope, 'isLogged' | 'isApproved' | 'isAdministrator' | 'isEvaluator'>

/** Returns the courses in which the user evaluates and studies. An administrator does both everywhere. */
export const courseRoles = (courses: Course[], isAdministrator?: boolean) => ({
  evaluatorCourses: courses.filter(({ evaluator }) => isAdministrator || evaluator),
  scholarCourses: courses.filter(({ scholar }) => isAdministrator || scholar),
})

/** Whether the user has any role in the course. */
export const hasCourseRole = ({ scholar, evaluator, administrator }: Course) =>
  Boolean(scholar || evaluator || administrator)

/**
 * Whether lists show the course. They do not wait for its settings, which may arrive late or never, so a
 * course counts as visible until these hide it.
 */
export const isNotHidden = ({ isVisible, visible }: Course) => (isVisible ?? visible) !== false

/**
 * Whether the user can open the course without enrolling. Learners are enrolled already, and those who run
 * the hub need not be.
 */
export const needsNoEnrolment = (course: Course | undefined, user: HubUser) =>
  Boolean(course?.scholar) || leadsHub(user)

/** Whether the user takes part in the course, so that their progress is shown. */
export const takesPart = (course: Course, user: HubUser) =>
  Boolean(user.isApproved) && (hasCourseRole(course) || needsNoEnrolment(course, user))

/** Returns the response to somebody who wants to join, or undefined if they take part already or may not. */
export function answerToJoin(course: Course, user: HubUser) {
  const isKeptOut = user.isLogged && !user.isApproved
  if (isKeptOut || hasCourseRole(course) || needsNoEnrolment(course, user)) return undefined
  if (course.invitationDate) return 'SUBSCRIBE'
  if (!course.settings) return 'NOT_KNOWN'
  return course.settings.invitedOnly ? 'INVITED_ONLY' : 'SUBSCRIBE'
}

/** Returns the response to a learner who wants more time, or undefined as long as it is not known. */
export function answerToTimeRequest({ settings, hasRequestedTimeExtension }: Course) {
  if (settings && !settings.acceptTimeExtensionRequest) return 'TIMEOUT'
  if (!settings || hasRequestedTimeExtension === undefined) return undefined
  return hasRequestedTimeExtension ? 'AWAITING_RESPONSE' : 'REQUEST_TIME'
}
