import { useScreenTitle } from '@/_core/navigation/screen-title'

/** No state has this screen. */
export function CourseIntroductionNewsController() {
  useScreenTitle('NEWS')
}
