import type { Feature } from '../feature'
import { runI18n } from './i18n.run'
import { runLanguageChange } from './language-change.run'

export const i18n: Feature = {
  run() {
    // First, so that the hub and the screen handle a change of language before its texts are requested.
    runLanguageChange()
    runI18n()
  },
}
