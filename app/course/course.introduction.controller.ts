import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Sets the title of a course's introduction. No screen uses this controller at present. */
export function CourseIntroductionController() {
  useScreenTitle('INTRODUCTION')
}
