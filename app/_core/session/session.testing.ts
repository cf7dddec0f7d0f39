import { Authentication } from './authentication'

/** In a test: requests and addresses carry this token until `resetServices`; without one, none. */
export const pretendToken = (token = '') =>
  Authentication.replace({
    ...Authentication(),
    getToken: () => token,
    getTokenRecord: () => ({ access_token: token, token_type: 'bearer' }),
    getHeader: () => (token ? `bearer ${token}` : undefined),
  })
