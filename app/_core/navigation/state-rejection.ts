import type { RawParams, TransitionOptions } from '@uirouter/core'
import { AUTHENTICATION } from '../session/authentication-constants'
import { type Decision, signIn } from './decide'
import type { ScreenState } from './router'

/** What an entry guard throws to say where the user goes instead; a failed request will do. */
export interface StateRejection {
  /** 401: sign in first; 404: there is no such page. */
  status?: number
  /** "LOGGED_IN": nothing to do here; "doBootstrap": know the tenant anew first. */
  error?: string
  redirectTo?: string
  /** Within the app, in place of a screen. */
  address?: string
  /** Those of the screen that was asked for, unless others are given. */
  params?: RawParams
  options?: TransitionOptions
  isSignup?: boolean | string
}

/** Where a rejected entry leads; nothing when the user stays where they are. */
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
