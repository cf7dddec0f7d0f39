import { DATA_PRELOAD } from '@/_core/config/data-preload'
import type { Course } from '@/_core/tenant/course'

/**
 * Returns the slug of the course to open for the slug in a URL. An app for a single course always opens that
 * one. If the hub does not have the requested course, chooses one that the user studies, or else evaluates,
 * or else the first one.
 */
export function courseSlugFor(requestedSlug: string, courses: Course[]): string {
  const { COURSE_APP, courseSlug } = DATA_PRELOAD
  if (COURSE_APP && courseSlug) return courseSlug
  const course =
    courses.find(({ slug }) => slug === requestedSlug) ??
    courses.find(({ scholar }) => scholar) ??
    courses.find(({ evaluator }) => evaluator) ??
    courses[0]
  return course?.slug ?? requestedSlug
}
