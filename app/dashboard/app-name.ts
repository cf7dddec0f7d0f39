import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { scope } from '@/_core/kernel/scope'
import { courseName, hubName } from '@/_core/tenant/names'

/** Whose app this is: the hub's, or that of its one course. */
export function appName() {
  if (DATA_PRELOAD.COURSE_APP && scope.course) return courseName(scope.course)
  return scope.hub ? hubName(scope.hub) : ''
}
