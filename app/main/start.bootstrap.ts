import { watch } from 'vue'
import { APP, landingState } from '@/_core/config/app'
import { Connection } from '@/_core/device/connection'
import { tenantHeaders } from '@/_core/http/tenant-headers'
import { loadEnglish } from '@/_core/i18n/english'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { fetchViews, router } from '@/_core/navigation/router'
import { Authentication } from '@/_core/session/authentication'
import { fetchCipher } from '@/_core/session/pass-phrase-cipher'
import { bootstrapTimeout, Data } from '@/_core/tenant/data'
import { restoreTenant } from '@/_core/tenant/stored-tenant'
import { expectedScreen } from './start.expected-screen'
import { loadKitAndTexts, needsKit } from './start.kit'
import { readPrefix, replacePrefix } from './start.url'

/**
 * Restores the stored session and loads the hub's data for a URL. Returns whether the screen can open. Calls
 * `fail` if the data can't be loaded or takes too long. In the second case, the data may still arrive later.
 */
export async function doBootstrap(
  url: string,
  visit: Lifetime,
  fail: () => void,
): Promise<boolean> {
  scope.doneBootstrap = false
  scope.state.skipRedirect = false
  await Authentication().isRefreshing()
  try {
    if (Authentication().hasTokenStorage()) await Promise.all([fetchCipher(), loadEnglish()])
  } catch {
    // Keep a stored session that can't be read at the moment, because it may still be valid, and let the user
    // try again.
    fail()
    return false
  }
  Authentication().init()

  const screen = expectedScreen()
  // Load the files of the first screen while the hub's data is loading. Ignore failures, because missing
  // files are requested again when the screen opens.
  if (needsKit(screen)) loadKitAndTexts().catch(() => undefined)
  if (screen) fetchViews(screen).catch(() => undefined)
  const request = Data().bootstrap(readPrefix(url))
  const tenant = request.then(
    () => (scope.doneBootstrap = true),
    () => {
      // Offline, the user continues with the stored tenant, which is updated as soon as possible.
      if (!Connection().isOnline() && restoreTenant()) return true
      fail()
      return false
    },
  )
  // The first screen of a visitor needs only the hub. The rest of the tenant may arrive later.
  const isVisitor = !Authentication().getToken()
  const needsOnlyHub = isVisitor && screen === 'app.introduction.welcome' && !scope.hub
  const timer = setTimeout(fail, bootstrapTimeout)
  const isReady = await (needsOnlyHub ? Promise.race([tenant, hubHasLoaded()]) : tenant)
  clearTimeout(timer)
  if (isReady && !visit.isOver) applyTenantToUrls(url)
  return isReady
}

const hubHasLoaded = () =>
  new Promise<true>((resolve) =>
    watch(
      () => scope.hub,
      () => resolve(true),
      { once: true },
    ),
  )

/** Sets the tenant's country and language in the URL, and the screens to open after signing in and out. */
function applyTenantToUrls(url: string) {
  const { urlService, stateService } = router
  const prefix = {
    hubsSlug: readPrefix(url).hubsSlug,
    countriesSlug: tenantHeaders['X-ORVN-Country']!,
    languagesSlug: tenantHeaders['X-ORVN-Language']!,
  }
  urlService.url(replacePrefix(url, prefix), true)

  const urlOf = (name: string) =>
    stateService.href(name, { ...prefix, doBootstrap: true }, { inherit: false })?.slice(1)
  Authentication()
    .setReturnState('inState', urlOf(landingState()))
    .setReturnState('outState', urlOf(APP.defaultState))
}
