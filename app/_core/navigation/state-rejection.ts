import type { RawParams, TransitionOptions } from '@uirouter/core'
import { AUTHENTICATION } from '../session/authentication-constants'
import { type Decision, signIn } from './decide'
import type { ScreenState } from './router'

/** Thrown by an entry guard to say where the user goes instead. A failed request fits this type too. */
export interface StateRejection {
  /** 401: the user must sign in first; 404: the page does not exist. */
  status?: number
  /** "LOGGED_IN": members go to the landing screen; "doBootstrap": reload the tenant first. */
  error?: string
  redirectTo?: string
  /** A URL within the app, as an alternative to `redirectTo`. */
  address?: string
  /** The target's parameters. By default those of the requested screen. */
  params?: RawParams
  options?: TransitionOptions
  isSignup?: boolean | string
}

/** Decides what follows a rejected entry. Returns undefined if the user stays where they are. */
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
