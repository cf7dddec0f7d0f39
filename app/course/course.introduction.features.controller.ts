import { useScreenTitle } from '@/_core/navigation/screen-title'
import { useCurrentCourse } from './course.current'

export function CourseIntroductionFeaturesController() {
  useScreenTitle('FEATURES')
  return { course: useCurrentCourse() }
}
