import type { RawParams } from '@uirouter/core'
import type { UserProfile } from '../profile/profile'

declare module '../kernel/scope' {
  /** The session, and functions to sign in and out. */
  interface SharedScope {
    isLogged: boolean
    accessToken?: string
    /** Set once the profile has loaded. */
    user?: UserProfile

    /**
     * Opens the log-in screen, and afterwards the named screen, or the landing screen if there is no name.
     */
    logIn(name?: string, params?: RawParams): void
    signUp(name?: string, params?: RawParams): void
    /**
     * Signs out and opens the log-in screen. If `isLoginRequired` is false, opens the named screen instead,
     * or the first screen for visitors if there is no name.
     */
    logOut(isLoginRequired?: boolean, name?: string, params?: RawParams): void
    /** Whether the user is signed in and their hub has enabled the chat. */
    hasChat(): boolean
  }
}
