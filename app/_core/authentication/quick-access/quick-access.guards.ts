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
/** A build without quick access offers none. */
export const userHasQuickAccessInverse = only(
  () => Authentication().getOptions().hasQuickAccess && !QuickAccess().userHasQuickAccess(),
)

/** For a screen that is only for those who were never asked. */
export const Resolve_userRegisteredQuickAccess = only(() => QuickAccess().isUndecided())
