import { APP } from '../../config/app'
import { Authentication } from '../../session/authentication'
import { QuickAccess } from '../../session/quick-access'

const only = (isWelcome: () => boolean) => () => {
  if (!isWelcome()) throw { redirectTo: APP.defaultState }
}

export const isLogged = only(
  () => Boolean(Authentication().getToken()) || Authentication().isBlocked(),
)
export const userHasQuickAccess = only(() => QuickAccess().userHasQuickAccess())
/** Admits users who have no quick-access code, if the build supports such codes. */
export const userHasQuickAccessInverse = only(
  () => Authentication().getOptions().hasQuickAccess && !QuickAccess().userHasQuickAccess(),
)

/** Admits only users who were never asked whether they want a quick-access code. */
export const Resolve_userRegisteredQuickAccess = only(() => QuickAccess().isUndecided())
