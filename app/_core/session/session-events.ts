import { announce, listen } from '../kernel/events'
import type { ReturnState, SessionToken } from './session-token'

/** The names of the session events, each with the type of the value that listeners receive. */
export interface SessionEvents {
  'logged:in': { authentication: SessionToken }
  'logged:out': { isLoginRequired: boolean }
  /** The token has expired, and the app is set not to refresh tokens. The event "logged:out" follows. */
  expired: { isLoginRequired: boolean }
  /** A session is stored, but the user must first enter their quick-access code to unlock it. */
  'quick-access:validate': object
  'refresh:required': { authentication: SessionToken }
  'refresh:update': { authentication: SessionToken }
  'invite:code': { code: string }
}

type Named<Prefix extends string> = {
  [N in keyof SessionEvents as `${Prefix}:${N}`]: SessionEvents[N]
}

declare module '../kernel/events' {
  interface AppEvents extends Named<'session'>, Named<'authentication'> {
    /** The user is about to be signed out. Listeners can still send a last request with the token. */
    'authentication:before:logged:out': void
    /** The app has stored which screen to open after the next sign-in or sign-out. */
    'session:returnState': { name: 'inState' | 'outState'; state: ReturnState }
  }
}

// Each session event is announced under two names, such as "session:logged:in" and
// "authentication:logged:in". The type casts below are needed because the compiler can't see that both have
// the same value.

/**
 * Calls a function whenever the session event occurs. It runs before the listeners to the app-wide event with
 * the prefix "authentication:".
 */
export const onSession = <N extends keyof SessionEvents>(
  name: N,
  listener: (data: SessionEvents[N]) => void,
) => ({ off: listen(`session:${name}`, listener as never) })

export function dispatchEvent<N extends keyof SessionEvents>(name: N, data: SessionEvents[N]) {
  announce(`session:${name}`, ...([data] as never))
  announce(`authentication:${name}`, ...([data] as never))
}
