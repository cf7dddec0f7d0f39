import { service } from '../kernel/service'
import type { ReturnState, SessionToken } from './session-token'

export interface AuthenticationOptions {
  /** The first part of every storage key, so that each hub has its own session. */
  storagePrefix: string
  hasKeepAlive: boolean
  hasQuickAccess: boolean
  isLoginRequired: boolean
  brand: { logo: string; name: string }
  theme: { PRIMARY: string; PRIMARY_INVERSE: string }
}

/** What each event of the session carries. */
export interface SessionEvents {
  'logged:in': { authentication: SessionToken }
  'logged:out': { isLoginRequired: boolean }
  expired: { isLoginRequired: boolean }
  'refresh:required': { authentication: SessionToken }
  'refresh:update': { authentication: SessionToken }
  'quick-access:validate': object
  'invite:code': { code?: string }
}

/** The session: who is signed in, and with which token. */
export const Authentication = service('Authentication', () => {
  const options = { storagePrefix: 'cavora' } as AuthenticationOptions

  const self = {
    getOptions: () => options,
    setOptions(changes: Partial<AuthenticationOptions>) {
      Object.assign(options, changes)
      return self
    },
    /** Takes up the stored session of the hub. */
    init: (_isRefresh?: boolean): boolean | undefined => false,
    /** Not empty while somebody is signed in. */
    getToken: () => '',
    getTokenRecord: (): SessionToken => ({ access_token: '' }),
    getHeader: (): string | undefined => undefined,
    /** The refresh under way, if there is one; it always settles. */
    isRefreshing: (): Promise<unknown> | undefined => undefined,
    /** The app waits for the quick-access code. */
    isBlocked: () => false,
    isLoginRequired: () => false,
    logOut: (_loginRequired?: boolean, _tryRefresh?: boolean) => {},
    getReturnState: (_name: 'inState' | 'outState'): ReturnState | null => null,
    setReturnState: (_name: 'inState' | 'outState', _state?: ReturnState) => self,
    /** Hears an event of the session before the rest of the app does. */
    on: <N extends keyof SessionEvents>(_name: N, _listener: (data: SessionEvents[N]) => void) => ({
      off: () => {},
    }),
  }
  return self
})
