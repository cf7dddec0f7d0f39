import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { currentScreen } from '@/_core/navigation/router'

/** The course in the address of the screen. */
export const useCurrentCourse = () =>
  computed(() => scope.courses?.find(({ slug }) => slug === currentScreen.value.params.courseSlug))
