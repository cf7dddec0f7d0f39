import type { RawParams } from '@uirouter/core'
import { APP, landingState } from '../config/app'
import { Drafts } from '../drafts/drafts'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { AuthenticationInterface } from './authentication-interface'
import { stateAfterSignUp, reloadingState } from './state-after-sign-up'

/** The session functions on the shared `scope`, where every screen can call them. */
export const sessionActions = {
  logIn(name = landingState(), params?: RawParams) {
    void AuthenticationInterface().callLogIn(reloadingState(name, params))
  },

  signUp(name?: string, params?: RawParams) {
    void AuthenticationInterface().callSignUp(
      name ? reloadingState(name, params) : stateAfterSignUp(params),
    )
  },

  /** Signs out at the user's request. Unlike an expired session, this deletes their drafts. */
  logOut(isLoginRequired?: boolean, name = APP.defaultState, params?: RawParams) {
    Drafts().clear()
    // After the next sign-in, open the landing screen, not the last screen of the user who signs out now.
    Authentication().setReturnState('inState', reloadingState(landingState()))
    void AuthenticationInterface().callLogOut(reloadingState(name, params), isLoginRequired)
  },

  hasChat: () => scope.isLogged && Boolean(scope.hub?.settings?.enableChatFeature),
}
