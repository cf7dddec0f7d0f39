import type { RawParams } from '@uirouter/core'
import { APP, landingState } from '../config/app'
import { Drafts } from '../drafts/drafts'
import { scope } from '../kernel/scope'
import { hasScreen, router } from '../navigation/router'
import { Authentication } from '../session/authentication'
import type { ReturnState } from '../session/session-token'
import { AuthenticationInterface } from './authentication-interface'

/** A screen that is entered anew, with the hub as its user sees it. */
const returnTo = (name: string, params: RawParams = router.globals.params): ReturnState => [
  name,
  { ...params, doBootstrap: true },
  { reload: true, location: 'replace' },
]

/** What any screen may do with the session. */
export const sessionWays = {
  logIn(name = landingState(), params?: RawParams) {
    void AuthenticationInterface().callLogIn(returnTo(name, params))
  },

  signUp(name?: string, params?: RawParams) {
    void AuthenticationInterface().callSignUp(name ? returnTo(name, params) : firstPlace(params))
  },

  /** The user's own choice, unlike the end of a session: nothing of them stays on the device. */
  logOut(isLoginRequired?: boolean) {
    Drafts().clear()
    // The next one to sign in does not begin where this one stopped.
    Authentication().setReturnState('inState', returnTo(landingState()))
    void AuthenticationInterface().callLogOut(returnTo(APP.defaultState), isLoginRequired)
  },
}

/** Whoever signs up in a hub with one course is there for that course. */
function firstPlace(params: RawParams = router.globals.params) {
  const name = 'app.course.enroll.home'
  const [course, other] = scope.courses ?? []
  if (!course || course.isDummy || other || !hasScreen(name))
    return returnTo(landingState(), params)
  return returnTo(name, { ...params, courseSlug: course.slug })
}
