import { computed, ref } from 'vue'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import { onSessionEnd } from '@/_core/session/session-lifetime'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The course that was opened last; the screens around the courses go on showing it. */
    readonly course?: Course
  }
}

/** The course that an address has named, as the hub's list has it now: each bootstrap brings a new list. */
export function runCurrentCourse() {
  const named = ref<string>()
  // Chosen before the screen is set up; a change that is given up names nothing.
  router.transitionService.onSuccess({}, (change) => {
    named.value = change.params().courseSlug ?? named.value
  })
  onSessionEnd(() => (named.value = undefined))

  const course = computed(() => {
    const wanted = DATA_PRELOAD.courseSlug ?? named.value
    return scope.courses?.find(({ slug }) => slug === wanted)
  })
  Object.assign(scope, { course })
}
