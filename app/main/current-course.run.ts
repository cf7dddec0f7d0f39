import { computed, ref } from 'vue'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import { onSessionEnd } from '@/_core/session/session-lifetime'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The course that was opened last. Screens that belong to no course keep showing it. */
    readonly course?: Course
  }
}

/** Keeps `scope.course` up to date: it is the newest record of the course that was last named in a URL. */
export function runCurrentCourse() {
  const lastSlug = ref<string>()
  // Use `onSuccess` to store the course of a URL: it runs before the new screen is set up, and does not run
  // for a cancelled navigation.
  router.transitionService.onSuccess({}, (change) => {
    lastSlug.value = change.params().courseSlug ?? lastSlug.value
  })
  onSessionEnd(() => (lastSlug.value = undefined))

  const course = computed(() => {
    const currentSlug = DATA_PRELOAD.courseSlug ?? lastSlug.value
    return scope.courses?.find(({ slug }) => slug === currentSlug)
  })
  Object.assign(scope, { course })
}
