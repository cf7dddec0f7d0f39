import { APP, landingState } from '../config/app'
import { listen } from '../kernel/events'
import { reportFault } from '../reports/report-fault'
import { Authentication } from '../session/authentication'
import { router } from './router'

/**
 * A return state is used much later, and one that opens nothing would leave its user on the form. So
 * it is checked when it is set: a wrong one is reported, and gives way to the first screen.
 */
export function runReturnStates() {
  listen('session:returnState', ({ name, state }) => {
    if (typeof state === 'string') return
    const [screen, params, options] = state
    const fallback = name === 'inState' ? landingState() : APP.defaultState
    // These two need no parameters, and the start does not register them for this.
    if (screen === fallback) return
    // It is opened from a sign-in screen, which has nothing to hand on that has no default.
    const { stateService } = router
    const hasAddress = stateService.href(screen, params, { inherit: false })
    if (hasAddress && !stateService.get(screen).abstract) return
    reportFault(`The return state ${screen} has no screen, or lacks a parameter`, 'return state')
    Authentication().setReturnState(name, [fallback, params, options])
  })
}
