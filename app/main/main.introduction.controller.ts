import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Around the screens of a visitor, each of which puts its own title in the place of this one. */
export function MainIntroductionController() {
  useScreenTitle('INTRODUCTION')
}
