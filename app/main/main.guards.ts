import { hideSplashScreen } from '@/_core/device/splash-screen'
import { scope } from '@/_core/kernel/scope'
import type { StateRejection } from '@/_core/navigation/state-rejection'
import { Authentication } from '@/_core/session/authentication'

/** How long the phone's splash screen may cover the first screen, which is drawn beneath it. */
const splashTime = 500

export function Resolve_SplashScreen() {
  setTimeout(hideSplashScreen, splashTime)
}

/** Nobody stays on the first screen: it leads visitors to who the hub, or the course, is. */
export function ResolveWelcome(): never {
  const welcome = scope.isCourseApp ? 'app.course.home' : 'app.introduction.welcome'
  // The stored session could not be taken up: its user is no visitor.
  const redirectTo = Authentication().isLoginRequired() ? 'app.authentication.home' : welcome
  throw { redirectTo } satisfies StateRejection
}
