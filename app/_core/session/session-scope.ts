import type { RawParams } from '@uirouter/core'
import type { UserProfile } from '../profile/profile'

declare module '../kernel/scope' {
  /** The part of the app's shared state that concerns the session, with functions to sign in and out. */
  interface SharedScope {
    isLogged: boolean
    accessToken?: string
    /** The profile of the signed-in user. Undefined until it has loaded. */
    user?: UserProfile

    /**
     * Opens the log-in screen. After the sign-in, opens the router state `name`, or the usual first screen
     * for members if no name is given.
     */
    logIn(name?: string, params?: RawParams): void
    signUp(name?: string, params?: RawParams): void
    /**
     * Signs the user out and opens the log-in screen. If `isLoginRequired` is false, opens the router state
     * `name` instead, or the first screen for visitors if no name is given.
     */
    logOut(isLoginRequired?: boolean, name?: string, params?: RawParams): void
    /** Whether the user is signed in and their hub has enabled the chat. */
    hasChat(): boolean
  }
}
