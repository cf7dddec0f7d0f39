import { APP } from '../../config/app'
import { Authentication } from '../../session/authentication'
import { QuickAccess } from '../../session/quick-access'

const allowIf = (isAllowed: () => boolean) => () => {
  if (!isAllowed()) throw { redirectTo: APP.defaultState }
}

export const isLogged = allowIf(
  () => Boolean(Authentication().getToken()) || Authentication().isBlocked(),
)
export const userHasQuickAccess = allowIf(() => QuickAccess().userHasQuickAccess())
/** Admits users who have no quick-access code but can set one. */
export const userHasQuickAccessInverse = allowIf(
  () => QuickAccess().isAvailable() && !QuickAccess().userHasQuickAccess(),
)

/** Admits only users who were never asked whether they want a quick-access code. */
export const Resolve_userRegisteredQuickAccess = allowIf(() => QuickAccess().isUndecided())
