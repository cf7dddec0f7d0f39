import { Authentication } from './authentication'

/**
 * For tests: pretends that a user with this token is signed in, until `resetServices` is called. With an
 * empty token, nobody is signed in.
 */
export const pretendToken = (token = '') =>
  Authentication.replace({
    ...Authentication(),
    getToken: () => token,
    getTokenRecord: () => ({ access_token: token, token_type: 'bearer' }),
    getHeader: () => (token ? `bearer ${token}` : undefined),
  })
