import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first screen of a visitor. It presents the hub. */
export function MainIntroductionWelcomeController() {
  useScreenTitle('WELCOME')
}
