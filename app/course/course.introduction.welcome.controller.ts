import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first screen of a visitor in the app of one course. */
export function CourseIntroductionWelcomeController() {
  useScreenTitle('WELCOME')
}
