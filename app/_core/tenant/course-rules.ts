import type { SharedScope } from '../kernel/scope'
import { leadsHub } from '../session/leads-hub'
import type { Course } from './course'
import './tenant-scope'

/** What the user is in the hub; the shared scope has it. */
type HubUser = Pick<SharedScope, 'isLogged' | 'isApproved' | 'isAdministrator' | 'isEvaluator'>

/** The courses in which the user evaluates, and studies; an administrator does both everywhere. */
export const courseRoles = (courses: Course[], isAdministrator?: boolean) => ({
  evaluatorCourses: courses.filter(({ evaluator }) => isAdministrator || evaluator),
  scholarCourses: courses.filter(({ scholar }) => isAdministrator || scholar),
})

/** Whether the user has a place in the course, whichever it is. */
export const hasCourseRole = ({ scholar, evaluator, administrator }: Course) =>
  Boolean(scholar || evaluator || administrator)

/** For a deck of slides, which does not wait: what hides a course besides may be told late, or never. */
export const isNotHidden = ({ isVisible, visible }: Course) => (isVisible ?? visible) !== false

/** Learners are in already, and leaders need no place of a learner. */
export const needsNoEnrolment = (course: Course | undefined, user: HubUser) =>
  Boolean(course?.scholar) || leadsHub(user)

/** Whether the user works in the course, so that it shows how far they are. */
export const takesPart = (course: Course, user: HubUser) =>
  Boolean(user.isApproved) && (hasCourseRole(course) || needsNoEnrolment(course, user))

/** How the course answers somebody who wants to join; not at all those who take part or may not. */
export function answerToJoin(course: Course, user: HubUser) {
  const isKeptOut = user.isLogged && !user.isApproved
  if (isKeptOut || hasCourseRole(course) || needsNoEnrolment(course, user)) return undefined
  if (course.invitationDate) return 'SUBSCRIBE'
  if (!course.settings) return 'NOT_KNOWN'
  return course.settings.invitedOnly ? 'INVITED_ONLY' : 'SUBSCRIBE'
}

/** How the course answers a learner who wants more time; not at all as long as that is not known. */
export function answerToTimeRequest({ settings, hasRequestedTimeExtension }: Course) {
  if (settings && !settings.acceptTimeExtensionRequest) return 'TIMEOUT'
  if (!settings || hasRequestedTimeExtension === undefined) return undefined
  return hasRequestedTimeExtension ? 'AWAITING_RESPONSE' : 'REQUEST_TIME'
}
