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
import { isUrlOutsideHub, registerScreensFor } from '@/_core/navigation/declare-screens'
import { areScreensOutdated, hasCurrentScreen } from '@/_core/navigation/end-screens.run'
import { cancelTransition } from '@/_core/navigation/cancel-transition'
import { homeScreen } from '@/_core/navigation/home-screen'
import { currentScreen, router } from '@/_core/navigation/router'
import { hasUnsavedInput } from '@/_core/navigation/typing.run'
import { Analytics } from '@/_core/reports/analytics'
import { Authentication } from '@/_core/session/authentication'
import type { SessionToken } from '@/_core/session/session-token'
import { AppLoading } from '@/_core/ui/app-loading'
import { doBootstrap } from './start.bootstrap'
import { parseUrl } from './start.url'

const { hubsSlug, country, language } = DATA_PRELOAD
const defaults = { hubsSlug, countriesSlug: country, languagesSlug: language }

/**
 * Starts the app: opens the screen for the current URL, and does so again when the URL changes. Checks and
 * completes each URL before the router gets it.
 */
export function useStart() {
  const { urlService, transitionService } = router
  const hasFailed = ref(false)
  const visits = createLifetime()
  /** Whether a URL was requested and no screen has opened since. */
  let isOpening = false
  /**
   * A session token from the URL that could not be checked, for example while offline. The user may try it
   * once more.
   */
  let uncheckedToken: SessionToken | undefined

  async function open() {
    const visit = visits.renew()
    isOpening = true
    hasFailed.value = false
    if (isUrlOutsideHub()) return urlService.sync()
    const { token: urlToken = uncheckedToken, ...requested } = parseUrl(urlService.url(), defaults)
    // Ignore a token inside the native shell, which never opens the app with one: it would come from a
    // foreign page.
    const token = hasShell() ? undefined : urlToken
    urlService.url(requested.url, true)
    registerScreensFor([APP.defaultState, homeScreen()])

    Authentication().setOptions({ storagePrefix: APP.authentication.storagePrefix + hubsSlug })
    const isTokenChecked = !token || (await signIn(token))
    if (visit.isOver) return
    // If the token could not be checked, continue without it when a screen is open, a stored session exists,
    // or this was the second attempt. Otherwise show the error and let the user retry.
    const canContinue =
      isTokenChecked ||
      token === uncheckedToken ||
      hasCurrentScreen() ||
      Authentication().hasTokenStorage()
    uncheckedToken = canContinue ? undefined : token
    if (!canContinue) return fail()

    const wasNotLoaded = !scope.doneBootstrap
    if (token || requested.doBootstrap || wasNotLoaded) {
      if (currentScreen.value.name) AppLoading().show()
      const isReady = await doBootstrap(requested.url, visit, () => visit.isOver || fail())
      if (visit.isOver || !isReady) return
      AppLoading().hide()
      hasFailed.value = false
    }
    if (!isCurrentUrl(urlService.url())) return urlService.sync()
    // The router doesn't reload a screen whose URL is already open. So reload it after a session has ended,
    // or after an offline start, which has shown old data. In the latter case, don't interrupt a user who is
    // typing.
    scope.state.skipRedirect = !areScreensOutdated.value
    const isOutdated = areScreensOutdated.value || (wasNotLoaded && !hasUnsavedInput())
    if (isOutdated) void router.stateService.reload()
  }

  /** Handles the browser's Back during a navigation: late responses must not open the cancelled screen. */
  function cancelNavigation() {
    if (!isOpening || !hasCurrentScreen()) return
    isOpening = false
    visits.renew()
    cancelTransition()
    AppLoading().hide()
  }

  function fail() {
    hasFailed.value = true
    AppLoading().hide()
    void hideSplashScreen()
  }

  // Show the error if the hub's data has loaded but the first screen could not be opened.
  transitionService.onError({}, (change) => {
    if (change.error().type === RejectType.ERROR && !hasCurrentScreen()) fail()
  })
  transitionService.onSuccess({}, () => {
    isOpening = false
    hasFailed.value &&= !scope.doneBootstrap
  })
  urlService.onChange(() => (isCurrentUrl(urlService.url()) ? cancelNavigation() : open()))
  // Start the analytics when the hub has loaded, because the hub may have its own account for them.
  listen('bootstrap:completed', () => Analytics().start(scope.hub?.settings?.googleAnalyticsCode))
  // Start the app again if the start has failed and the session has been refreshed since.
  listen('authentication:refresh:update', () => {
    if (hasFailed.value) void open()
  })
  window.addEventListener('online', () => {
    if (hasFailed.value || !scope.doneBootstrap) void open()
  })
  return { hasFailed, open }
}

/** Whether the URL belongs to the current screen. The router also reports URLs that it has set itself. */
function isCurrentUrl(url: string) {
  const { name, params } = currentScreen.value
  return Boolean(name) && router.stateService.href(name, params) === `#${url}`
}

/**
 * Signs in with a session token. Returns true if the service has accepted or refused the token, and false if
 * it could not be checked.
 */
const signIn = (token: SessionToken) =>
  loadEnglish()
    .then(() => AuthenticationInterface().locationLogIn(token))
    .then(
      () => true,
      ({ status = 500 }: HttpFailure) => status < 500,
    )
