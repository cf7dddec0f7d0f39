import type { RawParams } from '@uirouter/core'
import type { UserProfile } from '../profile/profile'

declare module '../kernel/scope' {
  /** The session and the ways into it and out of it. */
  interface SharedScope {
    isLogged: boolean
    accessToken?: string
    /** Known once the profile has been read. */
    user?: UserProfile

    /** Opens the log-in screen, and the named screen after it; without a name the landing screen. */
    logIn(name?: string, params?: RawParams): void
    signUp(name?: string, params?: RawParams): void
    /** Leads to the log-in screen, or with `false` to the named screen, else a visitor's first. */
    logOut(isLoginRequired?: boolean, name?: string, params?: RawParams): void
    /** Somebody is signed in, and their hub has switched the chat on. */
    hasChat(): boolean
  }
}
