import { scope } from '@/_core/kernel/scope'
import { courseName, hubName } from '@/_core/tenant/names'

/** Whose app this is: the hub's, or that of its one course. */
export function appName() {
  if (scope.isCourseApp && scope.course) return courseName(scope.course)
  return scope.hub ? hubName(scope.hub) : ''
}
