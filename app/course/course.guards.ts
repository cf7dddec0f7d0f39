import type { Transition } from '@uirouter/core'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { courseSlugFor } from './course.slug'

/** Redirects to another course of the hub if the URL names one that does not exist. */
export function ResolveCourse(change: Transition) {
  const params = change.params()
  const courseSlug = courseSlugFor(params.courseSlug, scope.courses ?? [])
  if (courseSlug === params.courseSlug) return
  const rejection = { redirectTo: change.to().name, params: { ...params, courseSlug } }
  throw rejection satisfies StateRejection
}
