import { announce, listen } from '../kernel/events'
import type { ReturnState, SessionToken } from './session-token'

/** The session events, each with the type of its value. */
export interface SessionEvents {
  'logged:in': { authentication: SessionToken }
  'logged:out': { isLoginRequired: boolean }
  /** The token has expired and is not refreshed. "logged:out" follows. */
  expired: { isLoginRequired: boolean }
  /** The stored session is locked until the user enters the quick-access code. */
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
    /** The session is about to end. Its token can still be used for a last request. */
    'authentication:before:logged:out': void
    /** The app has stored which screen to open after a sign-in or sign-out. */
    'session:returnState': { name: 'inState' | 'outState'; state: ReturnState }
  }
}

// Each event is announced under two names with the same value. The compiler can't follow that: hence the
// casts.

/** Subscribes to a session event. Listeners to the app-wide "authentication:" event run after these. */
export const onSession = <N extends keyof SessionEvents>(
  name: N,
  listener: (data: SessionEvents[N]) => void,
) => ({ off: listen(`session:${name}`, listener as never) })

export function dispatchEvent<N extends keyof SessionEvents>(name: N, data: SessionEvents[N]) {
  announce(`session:${name}`, ...([data] as never))
  announce(`authentication:${name}`, ...([data] as never))
}
