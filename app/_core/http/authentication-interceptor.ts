import { ENVIRONMENT } from '../config/environment'
import { Authentication } from '../session/authentication'
import { currentSession } from '../session/session-lifetime'
import { isExpired } from '../session/session-token'
import { isOnService } from './address'
import type { HttpStep, Request } from './request'
import { setHeader } from './set-header'

const { api, cdn } = ENVIRONMENT

/** The services that know the session; others get the token only with a write. */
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

const wantsSession = ({ hasAuthentication, method, url }: Request) =>
  hasAuthentication ??
  (writes.includes(method) || authenticationInsert.some((base) => isOnService(url, base)))

export const AuthenticationInterceptor: HttpStep = {
  async request(request) {
    if (!Authentication().getHeader() || !wantsSession(request)) return request
    const session = currentSession()
    // With the old token, it would only be refused. But what a page sends as it closes must begin no
    // exchange: nobody would take the answer, and the refresh token may be good for one only.
    const isEnded = isExpired(Authentication().getTokenRecord())
    if (isEnded && !request.keepalive) Authentication().logOut(undefined, true)
    await Authentication().isRefreshing()
    if (session.isOver) request.signal = session.signal
    else setHeader(request.headers, 'Authorization', Authentication().getHeader()!)
    return request
  },

  failure({ status, request }) {
    const header = Authentication().getHeader()
    if (status !== 401 || request.hasAuthentication === false || !header) return
    // Not when the token has been exchanged since.
    if ((request.headers.get('Authorization') ?? header) !== header) return
    const { isLoginRequired, logOut } = Authentication()
    // The session ends only if its token cannot be exchanged.
    if (request.isLoginRequired || isLoginRequired()) logOut(true, true)
  },
}
