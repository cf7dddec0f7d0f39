import type { Feature } from '../feature'
import { runToday } from '../dates/today.run'
import { runI18n } from './i18n.run'
import { runLanguageChange } from './language-change.run'

export const i18n: Feature = {
  run() {
    // Register the listeners of the hub and the screen first, so that they handle a change of language before
    // its texts are requested.
    runLanguageChange()
    runI18n()
    runToday()
  },
}
