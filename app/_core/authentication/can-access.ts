import { Authentication } from '../session/authentication'
import { AUTHENTICATION } from '../session/authentication-constants'

/** The entry guard of the sign-in screens: whoever is signed in goes on to where they were going. */
export async function canAccess() {
  if (!Authentication().getToken()) return
  const state = Authentication().getReturnState('inState')
  // An address of these very screens would lead here again.
  if (typeof state === 'string' && !/\/authentication\b/.test(state)) throw { address: state }
  if (!Array.isArray(state)) throw { error: AUTHENTICATION.stateRedirectLoggedIn }
  const [redirectTo, params, options] = state
  throw { redirectTo, params, options }
}
