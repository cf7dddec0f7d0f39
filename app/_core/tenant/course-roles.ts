import type { Course } from './course'

/** The courses in which the user evaluates, and studies; an administrator does both everywhere. */
export const courseRoles = (courses: Course[], isAdministrator?: boolean) => ({
  evaluatorCourses: courses.filter(({ evaluator }) => isAdministrator || evaluator),
  scholarCourses: courses.filter(({ scholar }) => isAdministrator || scholar),
})

/** Whether the user has a place in the course, whichever it is. */
export const hasCourseRole = ({ scholar, evaluator, administrator }: Course) =>
  scholar || evaluator || administrator
