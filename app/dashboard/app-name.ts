import { scope } from '@/_core/kernel/scope'
import { courseName, hubName } from '@/_core/tenant/names'

/** Returns the name of the hub or, in an app for a single course, the name of the course. */
export function appName() {
  if (scope.isCourseApp && scope.course) return courseName(scope.course)
  return scope.hub ? hubName(scope.hub) : ''
}
