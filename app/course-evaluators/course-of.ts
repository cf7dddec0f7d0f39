import type { RawParams } from '@uirouter/core'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'

/** Returns the course in the URL. If the hub doesn't have it, rejects the navigation with a 404. */
export function courseOf({ courseSlug }: RawParams) {
  const course = scope.courses?.find(({ slug }) => slug === courseSlug)
  if (!course) throw { status: 404 } satisfies StateRejection
  return course
}
