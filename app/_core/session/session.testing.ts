import { Authentication } from './authentication'

/** Signs in a user with this token in a test, until `resetServices`. An empty token stands for a visitor. */
export const pretendToken = (token = '') =>
  Authentication.replace({
    ...Authentication(),
    getToken: () => token,
    getTokenRecord: () => ({ access_token: token, token_type: 'bearer' }),
    getHeader: () => (token ? `bearer ${token}` : undefined),
  })
