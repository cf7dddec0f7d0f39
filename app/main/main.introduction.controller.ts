import { useScreenTitle } from '@/_core/navigation/screen-title'

/**
 * The frame around the screens for visitors. Sets a title that is shown until the screen inside sets its own.
 */
export function MainIntroductionController() {
  useScreenTitle('INTRODUCTION')
}
