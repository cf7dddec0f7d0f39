import type { RawParams, StateDeclaration, Transition } from '@uirouter/core'
import { withoutCredentials } from '../kernel/credentials'
import { scope } from '../kernel/scope'
import { Analytics } from '../reports/analytics'
import { ErrorReports } from '../reports/error-reports'
import { currentSession } from '../session/session-lifetime'
import { firstContent } from './after-change'
import './navigation-record'
import { reportFailedChange } from './report-failed-change'
import { reportedParams } from './reported-params'
import { router } from './router'
import { trackNavigation } from './track-navigation'

/** Adds the current screen to error reports, page views and the hub's own navigation tracking. */
export function runReportScreens() {
  const { transitionService, stateService } = router

  transitionService.onStart({}, (change) => setContext(change, 'changing'), { priority: 3000 })
  transitionService.onSuccess({}, (change) => {
    setContext(change, 'success')
    const page = location.href
    const session = currentSession()
    void firstContent().then(() => {
      Analytics().trackPage(page)
      // Don't track a transition after its session has ended, because it would be recorded for the next user.
      if (session.isOver) return
      void trackNavigation([change.to(), change.params()], [change.from(), change.params('from')])
    })
  })
  // Track the closing of the app as the last transition.
  window.addEventListener('beforeunload', () => {
    const { toState, toParams } = scope.state
    if (toState.name) void trackNavigation(undefined, [toState, toParams])
  })

  stateService.defaultErrorHandler(reportFailedChange)
}

function setContext(change: Transition, status: 'changing' | 'success') {
  ErrorReports().metadata.state = {
    status,
    to: describe(change.to(), change.params()),
    from: describe(change.from(), change.params('from')),
  }
}

const describe = (state: StateDeclaration, params: RawParams) => ({
  name: state.name,
  url: state.url,
  params: simplifyReportParams(reportedParams(state, params)),
})

/** The parameter `network` holds a whole record. Report only its id. */
const simplifyReportParams = ({ network, ...params }: RawParams) =>
  withoutCredentials({ ...params, ...(network && { network: network.instanceId }) })
