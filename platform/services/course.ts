import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'
import { isOpen } from './progress.ts'

/** Returns the course whose id or slug is in the URL. */
export function courseOf(c: Context) {
  const key = c.req.param('course')
  const course = c.env.records.courses.find(({ id, slug }) => [String(id), slug].includes(key!))
  return course ?? refuse(404, 'COURSE_NOT_FOUND')
}

/**
 * Returns the course that the URL names. Refuses users who have no access to it, or whose access has expired.
 */
export function openCourse(c: Context) {
  signedIn(c)
  const course = courseOf(c)
  const { rights, courses } = memberOf(c)
  if (rights.administrator || rights.evaluator) return course

  const role = courses[course.slug]
  if (!role?.scholar && !role?.evaluator && !role?.administrator) refuse(403, 'UNAUTHORIZED')
  const { expirationDate } = role
  if (expirationDate && new Date(expirationDate) < new Date()) refuse(403, 'COURSE_HAS_EXPIRED')
  return course
}

/** Returns the course step that the URL names. Refuses the request if the step is locked for the user. */
export function openStep(c: Context) {
  const { slug } = openCourse(c)
  const step = c.env.records.courseSteps[slug]?.find(({ id }) => String(id) === c.req.param('step'))
  if (!step) refuse(404, 'STEP_NOT_FOUND')
  return isOpen(c, step) ? step : refuse(403, 'ACCESS_DENIED')
}
