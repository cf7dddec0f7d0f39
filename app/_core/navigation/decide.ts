import type { RawParams, TransitionOptions } from '@uirouter/core'
import { APP } from '../config/app'
import { AUTHENTICATION } from '../session/authentication-constants'
import type { ReturnState } from '../session/session-token'
import { inCourse, isHubState, isOutsideHub } from './hub-states'
import type { ScreenState } from './router'

/** The facts that decide whether a screen opens. */
export interface NavigationContext {
  isSignedIn: boolean
  /** Whether the session is fetching a new token. The decision then waits for it. */
  isRefreshing: boolean
  /** Whether the app is locked until the user enters their quick-access code. */
  isBlocked: boolean
  isOnline: boolean
  /**
   * Whether the screen opens without a connection, because it was shown before on this device, or because it
   * only redirects.
   */
  opensOffline: boolean
  /** The tag of the app's language. Absent until a language is chosen. */
  language?: string
  /**
   * Whether signed-in users may open screens for visitors. While the app starts, they are redirected to their
   * landing screen instead.
   */
  skipRedirect: boolean
  landingState: string
  /** The slug of the course, if this build of the app serves only one course. */
  course?: string
  hasScreen: (name: string) => boolean
}

export type Decision =
  | { do: 'enter' }
  /** Wait until the session has a new token, or until the tenant is loaded, and then decide again. */
  | { do: 'wait'; for: 'session' | 'tenant' }
  | { do: 'go'; to: string; params: RawParams; options?: TransitionOptions }
  /** The user signs in, signs up or enters the quick-access code, and then returns to `returnState`. */
  | { do: 'callLogIn' | 'callSignUp' | 'callQuickAccessValidate'; returnState: ReturnState }

/** Decides whether a screen opens, or what happens instead. The first matching rule applies. */
export function decide(
  { name, data = {} }: ScreenState,
  params: RawParams,
  context: NavigationContext,
): Decision {
  const { isSignedIn, isOnline, language, landingState, course } = context
  const go = (to: string, changes?: RawParams): Decision => ({
    do: 'go',
    to,
    params: { ...params, ...changes },
  })

  // Screens outside every hub need no tenant, language or session.
  if (isOutsideHub(name)) return { do: 'enter' }
  if (context.isRefreshing) return { do: 'wait', for: 'session' }
  if (params.doBootstrap) return { do: 'wait', for: 'tenant' }
  if (language && language !== params.languagesSlug) return go(name, { languagesSlug: language })

  const isError = name.includes('app.errors')
  if (!isOnline && !isError && !context.opensOffline) {
    return go('app.errors.home', { errorId: 'state-offline' })
  }

  // Always redirect members from the default state, even if `skipRedirect` lets them open screens for
  // visitors.
  if (isSignedIn && name === APP.defaultState) return go(landingState)

  if (course) {
    const home = isSignedIn ? APP.defaultState : landingState
    if (isHubState(name) && !isError) {
      return go(context.hasScreen(inCourse(name)) ? inCourse(name) : home, { courseSlug: course })
    }
    if (params.courseSlug && params.courseSlug !== course) return go(home, { courseSlug: course })
  }

  const isForOthers = data.stateType === (isSignedIn ? 'PUBLIC' : 'PRIVATE')
  const redirectTarget =
    data.redirectTo === APP.defaultLoggedStateKey ? landingState : data.redirectTo
  const changes: RawParams = {
    ...data.redirectParams,
    ...(course && { courseSlug: course }),
  }
  const returnTo = (to: string, changes?: RawParams): ReturnState => [
    to,
    { ...params, ...changes, doBootstrap: true },
    { location: 'replace' },
  ]

  if (context.isBlocked && !name.includes('quickAccess')) {
    const to = data.stateType === 'PUBLIC' ? (redirectTarget ?? landingState) : name
    return { do: 'callQuickAccessValidate', returnState: returnTo(to) }
  }
  const hasSkipRedirect = !redirectTarget || !isForOthers || (isSignedIn && context.skipRedirect)
  if (hasSkipRedirect) return { do: 'enter' }
  if (redirectTarget !== AUTHENTICATION.stateRedirectLogin) return go(redirectTarget, changes)
  if (isSignedIn) return { do: 'enter' }

  return signIn({ ...params, ...changes }.isSignup, returnTo(name, changes))
}

/**
 * Returns the decision to show the sign-up form or the sign-in form. `isSignup` is a string if it comes from
 * a URL.
 */
export const signIn = (isSignup: unknown, returnState: ReturnState): Decision => ({
  do: String(isSignup) === 'true' ? 'callSignUp' : 'callLogIn',
  returnState,
})
