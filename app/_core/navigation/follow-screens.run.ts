import { RejectType, type Transition } from '@uirouter/core'
import { markRaw } from 'vue'
import { landingState } from '../config/app'
import { parseChangeHeaders } from '../http/tenant-headers'
import { withoutCredentials } from '../kernel/credentials'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { Metadata } from './metadata'
import './navigation-record'
import { getBackState } from './page-back'
import { router, type ScreenState } from './router'
import { setStateCache } from './visited-screens'

/** Keeps what the app knows of its screens in step with them, before a new one is built. */
export function runFollowScreens() {
  const { transitionService } = router
  transitionService.onStart({}, updateRootState, { priority: 3000 })
  transitionService.onSuccess({}, arrive)
  transitionService.onError({}, fail)
}

function updateRootState(change: Transition) {
  Object.assign(scope.state, {
    changing: true,
    // The router knows its states by identity.
    toState: markRaw(change.to()),
    toParams: change.params(),
    fromState: markRaw(change.from()),
    fromParams: change.params('from'),
  })
}

function arrive(change: Transition) {
  const { name, data } = change.to() as ScreenState
  const params = change.params()
  parseChangeHeaders(params)
  Object.assign(scope.state, {
    changing: false,
    skipRedirect: true,
    back: getBackState(params),
    className: buildStateClass(name),
    language: params.languagesSlug,
  })
  Metadata().canonical(location.href)
  setStateCache(name)

  // Where a later sign-in leads.
  if (/^app\.authentication(\.|$)/.test(name)) return
  const screen = data?.stateType === 'PRIVATE' ? name : landingState()
  const options = { inherit: true, reload: true }
  Authentication().setReturnState('inState', [screen, withoutCredentials(params), options])
}

function fail(change: Transition) {
  if (!isOver(change)) return
  scope.state.changing = false
  if (change.error().type === RejectType.ERROR) router.urlRouter.update()
}

/** Whether a change ends here: none goes on in its place, and the same one is not on its way already. */
export function isOver(change: Transition) {
  const { transition } = router.globals
  const isLatest = !transition || transition === change
  return isLatest && change.error().type !== RejectType.SUPERSEDED
}

/** "app.feed.list" becomes "state-feed-list", for stylesheets. */
const buildStateClass = (name: string) =>
  `state-${name.replaceAll('app.', '').replaceAll('.', '-')}`
