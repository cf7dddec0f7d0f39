import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Not used by any state. */
export function CourseIntroductionEventsController() {
  useScreenTitle('EVENTS')
}
