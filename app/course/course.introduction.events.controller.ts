import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Sets the title of a course's list of events. No screen uses this controller at present. */
export function CourseIntroductionEventsController() {
  useScreenTitle('EVENTS')
}
