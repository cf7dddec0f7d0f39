import { APP, landingState } from '../config/app'
import { listen } from '../kernel/events'
import { reportFault } from '../reports/report-fault'
import { Authentication } from '../session/authentication'
import { router } from './router'

/**
 * Checks the screen that is to open after a sign-in, as soon as it is set. An invalid one would leave the
 * user on the sign-in form much later. It is reported and replaced by the first screen.
 */
export function runReturnStates() {
  listen('session:returnState', ({ name, state }) => {
    if (typeof state === 'string') return
    const [screen, params, options] = state
    const fallback = name === 'inState' ? landingState() : APP.defaultState
    // Don't check the default screens. They need no parameters, and the check would register them with the
    // router during the start.
    if (screen === fallback) return
    // Check the URL without the parameters of the current screen: the return state opens from a sign-in
    // screen, which does not pass on any parameter that is required.
    const { stateService } = router
    const hasAddress = stateService.href(screen, params, { inherit: false })
    if (hasAddress && !stateService.get(screen).abstract) return
    reportFault(`The return state ${screen} has no screen, or lacks a parameter`, 'return state')
    Authentication().setReturnState(name, [fallback, params, options])
  })
}
