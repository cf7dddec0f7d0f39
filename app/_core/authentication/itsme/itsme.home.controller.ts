import type { RawParams } from '@uirouter/core'
import { ref } from 'vue'
import { APP } from '../../config/app'
import { useLifetime } from '../../kernel/lifetime'
import { deviceStorage } from '../../kernel/storage'
import { AppHistory } from '../../navigation/app-history'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { Authentication } from '../../session/authentication'
import { AUTHENTICATION } from '../../session/authentication-constants'
import { FeedbackNotifications } from '../../ui/feedback-notifications/feedback-notifications'
import { AuthenticationInterface } from '../authentication-interface'
import type { ItsmeUserInfo } from '../authorization-records'
import { AuthorizationService } from '../authorization-service'
import { Itsme } from './itsme'

const provider = 'itsme'
const { login } = AUTHENTICATION.localStorage

/**
 * Handles the redirect from the identity provider: signs the user in, or opens the sign-in or sign-up
 * form.
 */
export function ItsmeHomeController() {
  useScreenTitle('AUT.AUTHENTICATION.TITLE')
  const screen = useLifetime()
  const { code, error, state } = router.globals.params
  // Ask the user to confirm a sign-in that was not started in this app. Otherwise a link that contains
  // somebody else's code would sign the user in to that person's account.
  const isExpected = Itsme().consumeState(state) && !Authentication().getToken()
  const isAsking = ref(false)

  if (error) void logIn({ provider, providerError: error })
  else if (!code) void logIn()
  else if (isExpected) void exchange()
  else isAsking.value = true

  async function exchange() {
    isAsking.value = false
    const exchanging = AuthorizationService().exchangeItsmeCode(code, Itsme().getReturnUrl())
    const userInfo = await exchanging.catch((): ItsmeUserInfo => ({ error: 'NO_ANSWER' }))
    if (!screen.isOver) await handleUserInfo(userInfo)
  }

  return { isAsking, exchange, leave: () => AppHistory().goBack(-1, APP.defaultState) }
}

/**
 * Opens the sign-in form, and removes the URL of the provider's redirect from the history, because the code
 * in that URL is valid only once.
 */
const logIn = (params?: RawParams) =>
  AuthenticationInterface().callLogIn(undefined, [params, { location: 'replace' }])

async function handleUserInfo({
  error,
  id,
  reference,
  existsonDatabase,
  contact,
  ...person
}: ItsmeUserInfo) {
  const hasAccount = existsonDatabase || (reference && contact)
  if (error || (hasAccount && !reference)) {
    FeedbackNotifications().error('AUT.ITSME.IS_NOT_POSSIBLE_TO_AUTHENTICATE')
    return logIn()
  }

  if (id && reference) {
    const credentials = { username: reference, password: id }
    const options = { storeCredentials: false, headers: { 'X-Orvn-Provider': provider } }
    return AuthenticationInterface()
      .logIn(credentials, options)
      .catch(() => logIn())
  }

  if (!hasAccount) {
    const params = { ...person, reference, provider }
    const { callSignUp } = AuthenticationInterface()
    const { hasFailed } = await callSignUp(undefined, [params, { location: 'replace' }])
    return hasFailed && logIn()
  }
  // The user's account is not linked to the identity provider yet. Signing in with the form links it.
  if (contact) deviceStorage.setItem(login, contact)
  else deviceStorage.removeItem(login)
  return logIn({ reference, provider })
}
