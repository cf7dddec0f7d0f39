import { computed } from 'vue'
import { hasText } from '@/_components/course/cavora-courses/has-text'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { isNotHidden } from '@/_core/tenant/course-rules'

export function CourseListController(searchCourses: () => string) {
  useScreenTitle('COURSES')
  const courses = computed(() =>
    (scope.courses ?? []).filter(
      (course) => isNotHidden(course) && hasText(course, searchCourses()),
    ),
  )
  return { courses }
}
