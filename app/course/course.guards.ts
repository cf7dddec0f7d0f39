import type { Transition } from '@uirouter/core'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { courseSlugFor } from './course.slug'

/** Below it, the address always names a course of the hub. */
export function ResolveCourse(change: Transition) {
  const params = change.params()
  const courseSlug = courseSlugFor(params.courseSlug, scope.courses ?? [])
  if (courseSlug === params.courseSlug) return
  const rejection = { redirectTo: change.to().name, params: { ...params, courseSlug } }
  throw rejection satisfies StateRejection
}
