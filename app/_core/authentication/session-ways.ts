import type { RawParams } from '@uirouter/core'
import { APP, landingState } from '../config/app'
import { Drafts } from '../drafts/drafts'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { AuthenticationInterface } from './authentication-interface'
import { firstPlace, returnTo } from './first-place'

/** What any screen may do with the session. */
export const sessionWays = {
  logIn(name = landingState(), params?: RawParams) {
    void AuthenticationInterface().callLogIn(returnTo(name, params))
  },

  signUp(name?: string, params?: RawParams) {
    void AuthenticationInterface().callSignUp(name ? returnTo(name, params) : firstPlace(params))
  },

  /** The user's own choice, unlike the end of a session: nothing of them stays on the device. */
  logOut(isLoginRequired?: boolean, name = APP.defaultState, params?: RawParams) {
    Drafts().clear()
    // The next one to sign in does not begin where this one stopped.
    Authentication().setReturnState('inState', returnTo(landingState()))
    void AuthenticationInterface().callLogOut(returnTo(name, params), isLoginRequired)
  },

  hasChat: () => scope.isLogged && Boolean(scope.hub?.settings?.enableChatFeature),
}
