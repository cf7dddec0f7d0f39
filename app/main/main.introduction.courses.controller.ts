import { computed } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { isNotHidden } from '@/_core/tenant/course-rules'

/** The hub's courses, for a visitor to look through. */
export function MainIntroductionCoursesController() {
  useScreenTitle('COURSES')
  const courses = computed(() => scope.courses?.filter(isNotHidden))
  return { courses }
}
