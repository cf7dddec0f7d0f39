import type { RawParams, TransitionOptions } from '@uirouter/core'
import { APP, landingState } from '../config/app'
import { answerOf } from '../http/answer-of'
import { I18n } from '../i18n/i18n'
import { pickFields } from '../kernel/fields'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { afterChange } from '../navigation/after-change'
import { AppHistory } from '../navigation/app-history'
import { openAddress } from '../navigation/open-address'
import { router } from '../navigation/router'
import { webClientAddress } from '../navigation/web-client-address'
import { Profile } from '../profile/profile'
import { Authentication } from '../session/authentication'
import { AUTHENTICATION } from '../session/authentication-constants'
import { QuickAccess } from '../session/quick-access'
import { currentSession } from '../session/session-lifetime'
import type { ReturnState, SessionToken } from '../session/session-token'
import type { SignUpPerson } from './authorization-records'
import { AuthorizationService, type Headers } from './authorization-service'
import { enableLogo } from './disable-logo'
import { withCoursesKnown } from './first-place'
import { Invitation } from './invitation'

/** Parameters and options for the sign-in screen that opens. */
export type ScreenConfiguration = [params?: RawParams, options?: TransitionOptions]

const { login } = AUTHENTICATION.localStorage

/** Ways into the session and out of it, and to the screens for them. */
export const AuthenticationInterface = service('AuthenticationInterface', () => {
  const open = (name: string, [params, options]: ScreenConfiguration = []) =>
    afterChange(() => router.stateService.go(name, params, options))

  /** Goes where the user was going. */
  const navigateTo = (state: ReturnState) =>
    afterChange(() =>
      typeof state === 'string' ? openAddress(state) : router.stateService.go(...state),
    )

  /** Whoever has a quick-access code tells it, and whoever was never asked can choose one. */
  function processLogInAfter(): Promise<unknown> {
    const { userHasQuickAccess, isUndecided } = QuickAccess()
    if (userHasQuickAccess()) return self.callQuickAccessValidate()
    if (isUndecided()) return self.callQuickAccessCreate()
    return self.endLogIn()
  }

  const self = {
    /** Signs in; a user name that is stored fills the form the next time. */
    async logIn(
      { username, password }: { username: string; password: string },
      { storeCredentials = true, headers }: { storeCredentials?: boolean; headers?: Headers } = {},
    ) {
      if (storeCredentials) deviceStorage.setItem(login, username)
      const isOvertaken = watchForOthers()
      const answer = await AuthorizationService().doLogIn(username, password, headers)
      if (isOvertaken()) return
      if (!storeCredentials) deviceStorage.removeItem(login)
      Authentication().processLogIn(answer)
      await processLogInAfter()
    },

    /** A token stands for the user name, and is a secret: it is not remembered. */
    tokenAccess: (credentials: { username: string; password: string }): Promise<unknown> =>
      self.logIn(credentials, { storeCredentials: false }),

    /** Opens the next screen: once, for a user who is known, in their language. */
    async endLogIn() {
      const session = currentSession()
      // They are signed in, also when nobody can tell who they are.
      const [user] = await Promise.all([answerOf(Profile().get()), Invitation().redeemInPassing()])
      if (session.isOver) return
      enableLogo()
      const language = user?.defaultLanguage
      if (language && language !== scope.language) I18n().updateLanguage(language)
      const stored = Authentication().getReturnState('inState')
      const wanted = await withCoursesKnown(stored ?? [landingState()])
      if (session.isOver) return
      const { hasFailed } = await navigateTo(forNewUser(wanted))
      // They have been told so, and a form is no place for who is signed in.
      if (hasFailed) await navigateTo(forNewUser([landingState()]))
    },

    /** Signs in with a token from the address, once the authorization service has checked it and had its say. */
    async locationLogIn(given: SessionToken) {
      const isOvertaken = watchForOthers()
      const answer = await AuthorizationService().checkToken(given.access_token)
      const told = pickFields(answer, (_, value) => value !== null)
      if (!isOvertaken()) Authentication().processLogIn({ ...given, ...told })
    },

    /** Creates a person, who is signed in at once. */
    async signUp(person: SignUpPerson, headers?: Headers) {
      const isOvertaken = watchForOthers()
      const registrationToken = await AuthorizationService().doRetrieveToken(headers)
      const created = await AuthorizationService().doCreatePerson(person, registrationToken)
      const typed =
        person.email || `+${person.mobileCountry}${person.mobileNumber.replaceAll(' ', '')}`
      if (isOvertaken()) return
      try {
        await self.logIn({ username: created?.login || typed, password: person.password })
      } catch (failure) {
        // They have an account now: the form would only say that its address is taken.
        self.returnToLogIn()
        throw failure
      }
    },

    /** Sends a message that leads to the new-password screen. */
    async recoverPassword(username: string, language: string) {
      const address = `${webClientAddress('app.authentication.recoverPassword.home')}/create/%s`
      await AuthorizationService().doRecoverPassword(username, language, address)
      self.returnToLogIn()
    },
    async changePassword(password: string, token: string) {
      await AuthorizationService().doChangePassword(password, token)
      self.returnToLogIn()
    },

    /** From a form that is done with: the back key does not lead to it again. */
    returnToLogIn: () => AppHistory().returnTo(['app.authentication.home']),

    /** Without a return state, the user goes where they were going before. */
    callLogIn(returnState?: ReturnState, screen?: ScreenConfiguration) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.home', screen)
    },
    callSignUp(returnState?: ReturnState, screen?: ScreenConfiguration) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.signUp.home', screen)
    },
    callTokenAccess(returnState?: ReturnState, screen?: ScreenConfiguration) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.tokenAccess.home', screen)
    },

    /** Ends the session; whoever must sign in again is led there by its end. */
    callLogOut(returnState?: ReturnState, isLoginRequired?: boolean) {
      Authentication().setReturnState('outState', returnState).logOut(isLoginRequired)
      if (Authentication().isLoginRequired()) return
      return navigateTo(Authentication().getReturnState('outState') ?? [APP.defaultState])
    },
    callQuickAccessValidate(returnState?: ReturnState, screen?: ScreenConfiguration) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.quickAccess.home', screen)
    },
    callQuickAccessCreate(returnState?: ReturnState) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.quickAccess.create')
    },
    callQuickAccessDestroy(returnState?: ReturnState) {
      Authentication().setReturnState('inState', returnState)
      return open('app.authentication.quickAccess.destroy')
    },
  }
  return self
})

/** Tells later whether somebody else has signed in meanwhile: a late answer must not take their place. */
function watchForOthers() {
  const session = currentSession()
  const wasVisitor = !Authentication().getToken()
  return () => session.isOver || (wasVisitor && Boolean(Authentication().getToken()))
}

/**
 * Who signs in sees the hub with other eyes, so it is read anew; and the way back must not lead to the
 * form again.
 */
function forNewUser(state: ReturnState): ReturnState {
  if (typeof state === 'string') {
    if (/[?&]doBootstrap\b/.test(state)) return state
    return `${state}${state.includes('?') ? '&' : '?'}doBootstrap=true`
  }
  const [name, params, options] = state
  return [name, { ...params, doBootstrap: true }, { ...options, location: 'replace' }]
}
