import { ENVIRONMENT } from '../config/environment'
import { Authentication } from '../session/authentication'
import { currentSession } from '../session/session-lifetime'
import { isExpired } from '../session/session-token'
import { isOnService } from './address'
import type { HttpStep, Request } from './request'
import { setHeader } from './set-header'

const { api, cdn } = ENVIRONMENT

/** The services that get the token with every request. All others get it only with a write. */
const authenticationInsert = [
  api.cavoraV1,
  api.cavoraV2,
  api.chain,
  api.chainV1,
  api.filesV1,
  api.notification,
  api.profileV2,
  api.profileV3,
  api.social,
  cdn.images,
]

const writes = ['POST', 'PUT', 'DELETE']

const needsToken = ({ hasAuthentication, method, url }: Request) =>
  hasAuthentication ??
  (writes.includes(method) || authenticationInsert.some((base) => isOnService(url, base)))

export const AuthenticationInterceptor: HttpStep = {
  async request(request) {
    if (!Authentication().getHeader() || !needsToken(request)) return request
    const session = currentSession()
    // Refresh an expired token before the request, which would fail with the old one. Requests sent while the
    // page closes (`keepalive`) must not start a refresh: the new token would be lost, and the refresh token
    // may be valid only once.
    const hasExpired = isExpired(Authentication().getTokenRecord())
    if (hasExpired && !request.keepalive) Authentication().logOut(undefined, true)
    await Authentication().isRefreshing()
    if (session.isOver) request.signal = session.signal
    else setHeader(request.headers, 'Authorization', Authentication().getHeader()!)
    return request
  },

  failure({ status, request }) {
    const header = Authentication().getHeader()
    if (status !== 401 || request.hasAuthentication === false || !header) return
    // Don't refresh a token that was replaced after the request was sent.
    if ((request.headers.get('Authorization') ?? header) !== header) return
    const { isLoginRequired, logOut } = Authentication()
    // Refresh the token: with the second argument, `logOut` ends the session only if the refresh fails.
    if (request.isLoginRequired || isLoginRequired()) logOut(true, true)
  },
}
