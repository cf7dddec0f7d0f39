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
/** Admits users without a code, if the build has quick access. */
export const userHasQuickAccessInverse = only(
  () => Authentication().getOptions().hasQuickAccess && !QuickAccess().userHasQuickAccess(),
)

/** Admits only users who were never asked whether they want a code. */
export const Resolve_userRegisteredQuickAccess = only(() => QuickAccess().isUndecided())
