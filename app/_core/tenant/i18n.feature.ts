import type { Feature } from '../feature'
import { runI18n } from './i18n.run'
import { runLanguageChange } from './language-change.run'

export const i18n: Feature = {
  run() {
    // Hub and screen hear of another language before its texts are asked for.
    runLanguageChange()
    runI18n()
  },
}
