import { RejectType } from '@uirouter/core'
import { ref } from 'vue'
import { AuthenticationInterface } from '@/_core/authentication/authentication-interface'
import { APP } from '@/_core/config/app'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { hasShell } from '@/_core/device/shell'
import { hideSplashScreen } from '@/_core/device/splash-screen'
import type { HttpFailure } from '@/_core/http/request'
import { loadEnglish } from '@/_core/i18n/english'
import { listen } from '@/_core/kernel/events'
import { createLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { isAddressApart, registerScreensFor } from '@/_core/navigation/declare-screens'
import { haveScreensEnded, showsScreen } from '@/_core/navigation/end-screens.run'
import { giveUpChange } from '@/_core/navigation/give-up'
import { homeScreen } from '@/_core/navigation/home-screen'
import { currentScreen, router } from '@/_core/navigation/router'
import { holdsTyping } from '@/_core/navigation/typing.run'
import { Analytics } from '@/_core/reports/analytics'
import { Authentication } from '@/_core/session/authentication'
import type { SessionToken } from '@/_core/session/session-token'
import { AppLoading } from '@/_core/ui/app-loading'
import { readAddress } from './start.address'
import { doBootstrap } from './start.bootstrap'

const { hubsSlug, country, language } = DATA_PRELOAD
const build = { hubsSlug, countriesSlug: country, languagesSlug: language }

/** The way from an address to its screen: the router sees only addresses that have passed here. */
export function useStart() {
  const { urlService, transitionService } = router
  const hasFailed = ref(false)
  const visits = createLifetime()
  /** An address was asked for, and no screen has opened since. */
  let isAsked = false
  /** It came with an address, and nobody could tell whose it is: the user may have it asked once more. */
  let unknownToken: SessionToken | undefined

  async function open() {
    const visit = visits.renew()
    isAsked = true
    hasFailed.value = false
    if (isAddressApart()) return urlService.sync()
    const { token: given = unknownToken, ...asked } = readAddress(urlService.url(), build)
    // The shell opens its window without one: on a phone, only pages of others bring one, by their frames.
    const token = hasShell() ? undefined : given
    urlService.url(asked.address, true)
    registerScreensFor([APP.defaultState, homeScreen()])

    Authentication().setOptions({ storagePrefix: APP.authentication.storagePrefix + hubsSlug })
    const isTold = !token || (await signIn(token))
    if (visit.isOver) return
    // Whoever has a screen or a session goes on without it, and so does who has asked twice.
    const goesOn =
      isTold || token === unknownToken || showsScreen() || Authentication().hasTokenStorage()
    unknownToken = goesOn ? undefined : token
    if (!goesOn) return fail()

    const wasUnknown = !scope.doneBootstrap
    if (token || asked.doBootstrap || wasUnknown) {
      if (currentScreen.value.name) AppLoading().show()
      const isReady = await doBootstrap(asked.address, visit, () => visit.isOver || fail())
      if (visit.isOver || !isReady) return
      AppLoading().hide()
      hasFailed.value = false
    }
    if (!isShown(urlService.url())) return urlService.sync()
    // The router takes the address of its last screen for one that is open. Who has started off line sees
    // what was known then, but what they are typing there stays.
    scope.state.skipRedirect = !haveScreensEnded.value
    const isOutdated = haveScreensEnded.value || (wasUnknown && !holdsTyping())
    if (isOutdated) void router.stateService.reload()
  }

  /** The browser's Back, while the next screen was loading: its late answers must not open it. */
  function stay() {
    if (!isAsked || !showsScreen()) return
    isAsked = false
    visits.renew()
    giveUpChange()
    AppLoading().hide()
  }

  function fail() {
    hasFailed.value = true
    AppLoading().hide()
    void hideSplashScreen()
  }

  // The tenant is known, but the first screen, of the run or after a session, could not be fetched.
  transitionService.onError({}, (change) => {
    if (change.error().type === RejectType.ERROR && !showsScreen()) fail()
  })
  transitionService.onSuccess({}, () => {
    isAsked = false
    hasFailed.value &&= !scope.doneBootstrap
  })
  urlService.onChange(() => (isShown(urlService.url()) ? stay() : open()))
  // The hub may have a tracker of its own.
  listen('bootstrap:completed', () => Analytics().start(scope.hub?.settings?.googleAnalyticsCode))
  // It took longer than anybody waits.
  listen('authentication:refresh:update', () => {
    if (hasFailed.value) void open()
  })
  window.addEventListener('online', () => {
    if (hasFailed.value || !scope.doneBootstrap) void open()
  })
  return { hasFailed, open }
}

/** The router also tells of the addresses that it gives to its own screens. */
function isShown(address: string) {
  const { name, params } = currentScreen.value
  return Boolean(name) && router.stateService.href(name, params) === `#${address}`
}

/** Whether the service has had its say. Whoever comes with a token that is refused stays who they were. */
const signIn = (token: SessionToken) =>
  loadEnglish()
    .then(() => AuthenticationInterface().locationLogIn(token))
    .then(
      () => true,
      ({ status = 500 }: HttpFailure) => status < 500,
    )
