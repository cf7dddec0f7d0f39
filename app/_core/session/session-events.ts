import { announce, listen } from '../kernel/events'
import type { ReturnState, SessionToken } from './session-token'

/** What each event of the session carries. */
export interface SessionEvents {
  'logged:in': { authentication: SessionToken }
  'logged:out': { isLoginRequired: boolean }
  /** The token has ended and is not exchanged: "logged:out" follows. */
  expired: { isLoginRequired: boolean }
  /** The stored session waits for its code. */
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
    /** The token is still there, for a last request. */
    'authentication:before:logged:out': void
    /** It has just been set. */
    'session:returnState': { name: 'inState' | 'outState'; state: ReturnState }
  }
}

// Both names of an event carry the same, which the compiler cannot follow: hence the casts.

/** Hears an event of the session before the rest of the app hears "authentication:" and its name. */
export const onSession = <N extends keyof SessionEvents>(
  name: N,
  listener: (data: SessionEvents[N]) => void,
) => ({ off: listen(`session:${name}`, listener as never) })

export function dispatchEvent<N extends keyof SessionEvents>(name: N, data: SessionEvents[N]) {
  announce(`session:${name}`, ...([data] as never))
  announce(`authentication:${name}`, ...([data] as never))
}
