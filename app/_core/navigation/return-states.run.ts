import { APP, landingState } from '../config/app'
import { listen } from '../kernel/events'
import { reportFault } from '../reports/report-fault'
import { Authentication } from '../session/authentication'
import { router } from './router'

/**
 * Checks each return state when it is set. It is used much later, and an invalid one would leave the user on
 * the sign-in form. An invalid one is reported and replaced by the first screen.
 */
export function runReturnStates() {
  listen('session:returnState', ({ name, state }) => {
    if (typeof state === 'string') return
    const [screen, params, options] = state
    const fallback = name === 'inState' ? landingState() : APP.defaultState
    // Skip these two screens: they need no parameters, and the check would register them during the start.
    if (screen === fallback) return
    // The sign-in screens, from which the state will be opened, hand on no parameter that it requires.
    const { stateService } = router
    const hasAddress = stateService.href(screen, params, { inherit: false })
    if (hasAddress && !stateService.get(screen).abstract) return
    reportFault(`The return state ${screen} has no screen, or lacks a parameter`, 'return state')
    Authentication().setReturnState(name, [fallback, params, options])
  })
}
