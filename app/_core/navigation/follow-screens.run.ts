import { type RawParams, RejectType, type StateDeclaration, type Transition } from '@uirouter/core'
import { markRaw } from 'vue'
import { Authentication } from '../authentication/authentication'
import { landingState } from '../config/app'
import { followScreen } from '../http/tenant-headers'
import { withoutCredentials } from '../kernel/credentials'
import { scope } from '../kernel/scope'
import { Analytics } from '../reports/analytics'
import { ErrorReports } from '../reports/error-reports'
import { AppLoading } from '../ui/app-loading'
import { FeedbackNotifications } from '../ui/feedback-notifications'
import { Metadata } from './metadata'
import './navigation-record'
import { getBackState } from './page-back'
import { router, type ScreenState } from './router'
import { trackNavigation, type Visit } from './track-navigation'
import { setStateCache } from './visited-screens'

const targetOf = (change: Transition): Visit => [change.to(), change.params()]
const originOf = (change: Transition): Visit => [change.from(), change.params('from')]

/** Keeps what the app knows of its screens in step with them, before a new one is built. */
export function runFollowScreens() {
  const { transitionService, urlRouter } = router

  transitionService.onStart(
    {},
    (change) => {
      // A programme shows itself that it is busy.
      if (!change.from().name?.includes('app.programs.run')) AppLoading().show()
      noteMove(change, 'changing')
    },
    { priority: 3000 },
  )

  transitionService.onSuccess({}, (change) => {
    const { name, data } = change.to() as ScreenState
    const params = change.params()
    noteMove(change, 'success')
    followScreen(params)
    Object.assign(scope.state, {
      changing: false,
      skipRedirect: true,
      back: getBackState(params),
      className: buildStateClass(name),
      language: params.languagesSlug,
    })
    Metadata().canonical(location.href)
    Analytics().trackPage(location.href)
    trackNavigation(targetOf(change), originOf(change))
    setStateCache(name)

    // Where a later sign-in leads.
    if (/^app\.authentication(\.|$)/.test(name)) return
    const screen = data?.stateType === 'PRIVATE' ? name : landingState()
    const options = { inherit: true, reload: true }
    Authentication().setReturnState('inState', [screen, withoutCredentials(params), options])
  })

  transitionService.onError({}, (change) => {
    if (!isOver(change)) return
    scope.state.changing = false
    if (change.error().type !== RejectType.ERROR) return
    urlRouter.update()
    if (change.from().name) FeedbackNotifications().error('FEEDBACK_UNKNOWN_ERROR')
  })

  // The last move leads out of the app.
  window.addEventListener('beforeunload', () => {
    const { toState, toParams } = scope.state
    if (toState.name) trackNavigation(undefined, [toState, toParams])
  })
}

/** Whether a change ends here: none goes on in its place, and the same one is not on its way already. */
export function isOver(change: Transition) {
  const { transition } = router.globals
  const isLatest = !transition || transition === change
  return isLatest && change.error().type !== RejectType.SUPERSEDED
}

function noteMove(change: Transition, status: 'changing' | 'success') {
  const [toState, toParams] = targetOf(change)
  const [fromState, fromParams] = originOf(change)
  Object.assign(scope.state, {
    changing: true,
    // The router knows its states by identity.
    toState: markRaw(toState),
    toParams,
    fromState: markRaw(fromState),
    fromParams,
  })
  ErrorReports().metadata.state = {
    status,
    to: describe(toState, toParams),
    from: describe(fromState, fromParams),
  }
}

const describe = ({ name, url }: StateDeclaration, { network, '#': _, ...params }: RawParams) => ({
  name,
  url,
  params: withoutCredentials({ ...params, ...(network && { network: network.instanceId }) }),
})

/** "app.feed.list" becomes "state-feed-list", for stylesheets. */
const buildStateClass = (name: string) =>
  `state-${name.replaceAll('app.', '').replaceAll('.', '-')}`
