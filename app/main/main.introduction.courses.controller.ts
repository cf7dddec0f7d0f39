import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The hub's courses, for a visitor to look through. */
export function MainIntroductionCoursesController() {
  useScreenTitle('COURSES')
  // Whether a course is hidden may be told late, or not at all.
  const courses = computed(() => scope.courses?.filter(({ isVisible }) => isVisible !== false))
  return { courses }
}
