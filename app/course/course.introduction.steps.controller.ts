import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Sets the title of a course's list of steps for visitors. No screen uses this controller at present. */
export function CourseIntroductionStepsController() {
  useScreenTitle('STEPS')
}
