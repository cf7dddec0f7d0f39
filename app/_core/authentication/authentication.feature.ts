import type { Feature } from '../feature'
import { runIdle } from '../idle/idle.run'
import { authenticationStates } from './authentication.states'
import { runDisableLogo } from './disable-logo'
import { stopPushOnSignOut } from './stop-push-on-sign-out.run'
import { runSession } from './session.run'

export const authentication: Feature = {
  states: authenticationStates,
  run() {
    runSession()
    stopPushOnSignOut()
    runDisableLogo()
    runIdle()
  },
}
