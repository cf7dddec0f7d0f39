import { landingState } from '../config/app'
import { DATA_PRELOAD } from '../config/data-preload'
import { Connection } from '../device/connection'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import type { NavigationContext } from './decide'
import './navigation-record'
import { hasScreen, type ScreenState } from './router'
import { isStateCached } from './visited-screens'

/** Collects the facts that `decide` needs when a screen is about to open. */
export const readNavigationContext = ({ name, views }: ScreenState): NavigationContext => ({
  isSignedIn: Boolean(Authentication().getToken()),
  isRefreshing: Boolean(Authentication().isRefreshing()),
  isBlocked: Authentication().isBlocked(),
  isOnline: Connection().isOnline(),
  opensOffline: !views || isStateCached(name),
  language: scope.language,
  skipRedirect: scope.state.skipRedirect,
  landingState: landingState(),
  course: DATA_PRELOAD.COURSE_APP ? DATA_PRELOAD.courseSlug : undefined,
  hasScreen,
})
