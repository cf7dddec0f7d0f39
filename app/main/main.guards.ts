import { hideSplashScreen } from '@/_core/device/splash-screen'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { Authentication } from '@/_core/session/authentication'

/** How long the native splash screen may cover the first screen, which is rendered below it (ms). */
const splashTime = 500

export function Resolve_SplashScreen() {
  setTimeout(hideSplashScreen, splashTime)
}

/**
 * Redirects a visitor from the start URL to the welcome screen of the hub or, in an app for a single course,
 * of the course.
 */
export function ResolveWelcome(): never {
  const welcome = scope.isCourseApp ? 'app.course.home' : 'app.introduction.welcome'
  // If a stored session could not be restored, its user must sign in again.
  const redirectTo = Authentication().isLoginRequired() ? 'app.authentication.home' : welcome
  throw { redirectTo } satisfies StateRejection
}
