import type { RawParams, TransitionOptions } from '@uirouter/core'
import { service } from '../kernel/service'
import type { ReturnState } from './session-token'

/** Parameters and options for the sign-in screen that opens. */
export type ScreenConfiguration = [params?: RawParams, options?: TransitionOptions]

/** The client of the authorization service, and the way to the sign-in screens. */
export const AuthenticationInterface = service('AuthenticationInterface', () => ({
  /** Signs in with a token from the address, once the authorization service has checked it. */
  locationLogIn: (_token: string): Promise<unknown> => Promise.resolve(),
  callLogIn: (_returnState?: ReturnState, _screen?: ScreenConfiguration) => {},
  callSignUp: (_returnState?: ReturnState, _screen?: ScreenConfiguration) => {},
  callLogOut: (
    _returnState?: ReturnState,
    _loginRequired?: boolean,
    _screen?: ScreenConfiguration,
  ) => {},
  callQuickAccessValidate: (
    _returnState?: ReturnState,
    _screen?: ScreenConfiguration,
  ): Promise<unknown> => Promise.resolve(),
}))
