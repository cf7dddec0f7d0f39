import type { Feature } from '@/_core/feature'
import { runDeepLinks } from '@/_core/device/deep-links.run'
import { runKeyboard } from '@/_core/device/keyboard.run'
import { mainStates } from './main.states'

export const main: Feature = {
  states: mainStates,
  run() {
    void runKeyboard()
    void runDeepLinks()
  },
}
