import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The course that was opened last; the screens around the courses go on showing it. */
    course?: Course
  }
}

/** Chooses the course of each screen before the screen is set up. */
export function runCurrentCourse() {
  router.transitionService.onSuccess({}, (change) => {
    const slug = DATA_PRELOAD.courseSlug ?? change.params().courseSlug ?? scope.course?.slug
    if (slug) scope.course = scope.courses?.find((course) => course.slug === slug)
  })
  listen('authentication:logged:out', () => (scope.course = undefined))
}
