import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first screen of a visitor: who the hub is. */
export function MainIntroductionWelcomeController() {
  useScreenTitle('WELCOME')
}
