import type { Feature } from '../feature'
import { runIdle } from '../idle/idle.run'
import { authenticationStates } from './authentication.states'
import { runSession } from './session.run'

export const authentication: Feature = {
  states: authenticationStates,
  run() {
    runSession()
    runIdle()
  },
}
