import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The frame around the screens for visitors. Each screen replaces this title with its own. */
export function MainIntroductionController() {
  useScreenTitle('INTRODUCTION')
}
