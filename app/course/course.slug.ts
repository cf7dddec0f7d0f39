import { DATA_PRELOAD } from '@/_core/config/data-preload'
import type { Course } from '@/_core/tenant/course'

/**
 * Returns the course to open for the one in a URL: the same, or if it doesn't exist, the one that suits the
 * user best.
 */
export function courseSlugFor(wanted: string, courses: Course[]): string {
  const { COURSE_APP, courseSlug } = DATA_PRELOAD
  if (COURSE_APP && courseSlug) return courseSlug
  const course =
    courses.find(({ slug }) => slug === wanted) ??
    courses.find(({ scholar }) => scholar) ??
    courses.find(({ evaluator }) => evaluator) ??
    courses[0]
  return course?.slug ?? wanted
}
