import type { RawParams, TransitionOptions } from '@uirouter/core'
import { APP } from '../config/app'
import { AUTHENTICATION } from '../session/authentication-constants'
import type { ReturnState } from '../session/session-token'
import { inCourse, isHubState, standsApart } from './hub-states'
import type { ScreenState } from './router'

/** What the rules ask of the moment in which a screen is opened. */
export interface Moment {
  isSignedIn: boolean
  /** The session fetches a new token. */
  isRefreshing: boolean
  /** The session waits for the quick-access code. */
  isBlocked: boolean
  isOnline: boolean
  /** The screen was shown before, in any run, or only leads on to others. */
  opensOffline: boolean
  /** The language that the app speaks, once it is chosen. */
  language?: string
  /** While true, signed-in users may open screens for visitors. */
  skipRedirect: boolean
  landingState: string
  /** The course that the build serves, if it serves only one. */
  course?: string
  hasScreen: (name: string) => boolean
}

export type Decision =
  | { do: 'enter' }
  /** Then decide anew. */
  | { do: 'wait'; for: 'session' | 'tenant' }
  | { do: 'go'; to: string; params: RawParams; options?: TransitionOptions }
  /** The user signs in, signs up or tells the code, and comes back by the return state. */
  | { do: 'callLogIn' | 'callSignUp' | 'callQuickAccessValidate'; returnState: ReturnState }

/** Whether a screen opens now, and what happens instead. The first rule that holds acts. */
export function decide(
  { name, data = {} }: ScreenState,
  params: RawParams,
  moment: Moment,
): Decision {
  const { isSignedIn, isOnline, language, landingState, course } = moment
  const go = (to: string, changes?: RawParams): Decision => ({
    do: 'go',
    to,
    params: { ...params, ...changes },
  })

  // It needs no hub, no language and no session.
  if (standsApart(name)) return { do: 'enter' }
  if (moment.isRefreshing) return { do: 'wait', for: 'session' }
  if (params.doBootstrap) return { do: 'wait', for: 'tenant' }
  if (language && language !== params.languagesSlug) return go(name, { languagesSlug: language })

  const isError = name.includes('app.errors')
  if (!isOnline && !isError && !moment.opensOffline) {
    return go('app.errors.home', { errorId: 'state-offline' })
  }

  // It is for visitors, whenever in a run somebody comes by it.
  if (isSignedIn && name === APP.defaultState) return go(landingState)

  if (course) {
    const home = isSignedIn ? APP.defaultState : landingState
    if (isHubState(name) && !isError) {
      return go(moment.hasScreen(inCourse(name)) ? inCourse(name) : home, { courseSlug: course })
    }
    if (params.courseSlug && params.courseSlug !== course) return go(home, { courseSlug: course })
  }

  const isForOthers = data.stateType === (isSignedIn ? 'PUBLIC' : 'PRIVATE')
  const elsewhere = data.redirectTo === APP.defaultLoggedStateKey ? landingState : data.redirectTo
  const changes: RawParams = {
    ...data.redirectParams,
    ...(course && { courseSlug: course }),
  }
  const returnTo = (to: string, changes?: RawParams): ReturnState => [
    to,
    { ...params, ...changes, doBootstrap: true },
    { location: 'replace' },
  ]

  if (moment.isBlocked && !name.includes('quickAccess')) {
    const to = data.stateType === 'PUBLIC' ? (elsewhere ?? landingState) : name
    return { do: 'callQuickAccessValidate', returnState: returnTo(to) }
  }
  const hasSkipRedirect = !elsewhere || !isForOthers || (isSignedIn && moment.skipRedirect)
  if (hasSkipRedirect) return { do: 'enter' }
  if (elsewhere !== AUTHENTICATION.stateRedirectLogin) return go(elsewhere, changes)
  if (isSignedIn) return { do: 'enter' }

  return signIn({ ...params, ...changes }.isSignup, returnTo(name, changes))
}

/** In an address the wish to sign up is a text. */
export const signIn = (isSignup: unknown, returnState: ReturnState): Decision => ({
  do: String(isSignup) === 'true' ? 'callSignUp' : 'callLogIn',
  returnState,
})
