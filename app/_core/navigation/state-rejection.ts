import type { RawParams, TransitionOptions } from '@uirouter/core'
import { AUTHENTICATION } from '../session/authentication-constants'
import { type Decision, signIn } from './decide'
import type { ScreenState } from './router'

/**
 * An error that an entry guard throws to say where the user goes instead. The error of a failed request can
 * be used as well.
 */
export interface StateRejection {
  /**
   * The status of a failed request. After 401, the user must sign in first. After 404, the page "not found"
   * opens.
   */
  status?: number
  /**
   * The reason for the rejection. "LOGGED_IN" sends members to the landing screen, and "doBootstrap" reloads
   * the tenant first.
   */
  error?: string
  redirectTo?: string
  /** The URL within the app that opens instead, as an alternative to `redirectTo`. */
  address?: string
  /** The parameters of the screen that opens instead. By default those of the requested screen. */
  params?: RawParams
  options?: TransitionOptions
  isSignup?: boolean | string
}

/**
 * Decides what happens after an entry guard has rejected a screen. Returns undefined if the user stays where
 * they are.
 */
export function decideRejected(
  { status, error, redirectTo, isSignup, options, ...rejection }: StateRejection,
  { name }: ScreenState,
  given: RawParams,
  landingState: string,
): Decision | undefined {
  const params = rejection.params ?? given
  if (status === 401) return signIn(isSignup, [name, params, { inherit: true, reload: true }])
  if (status === 404) {
    return { do: 'go', to: 'app.pages', params: { ...params, pagePath: 'page-not-found' } }
  }
  const to = error === AUTHENTICATION.stateRedirectLoggedIn ? landingState : redirectTo
  if (!to) return undefined
  const isStale = error === 'doBootstrap'
  return { do: 'go', to, params: isStale ? { ...params, doBootstrap: true } : params, options }
}
