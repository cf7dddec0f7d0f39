import type { Feature } from '@/_core/feature'
import { runDeepLinks } from '@/_core/device/deep-links.run'
import { runKeyboard } from '@/_core/device/keyboard.run'
import { APP } from '@/_core/config/app'
import { router } from '@/_core/navigation/router'
import { mainStates } from './main.states'

export const main: Feature = {
  states: mainStates,
  run() {
    // An address without a screen opens the first one.
    router.urlService.rules.otherwise({ state: APP.defaultState })
    void runKeyboard()
    void runDeepLinks()
  },
}
