import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Sets the title of a course's list of news. No screen uses this controller at present. */
export function CourseIntroductionNewsController() {
  useScreenTitle('NEWS')
}
