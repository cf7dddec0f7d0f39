import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first screen that a visitor sees in an app that was built for a single course. */
export function CourseIntroductionWelcomeController() {
  useScreenTitle('WELCOME')
}
