import { ENVIRONMENT } from '../config/environment'
import { Authentication } from '../session/authentication'
import { isOnService } from './address'
import type { HttpStep } from './request'

const { api, cdn } = ENVIRONMENT

/** The services that know the session; others get the token only with a write. */
const servicesWithSession = [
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

export const AuthenticationInterceptor: HttpStep = {
  request(request) {
    const header = Authentication().getHeader()
    if (!header || request.hasAuthentication === false) return request

    const { method = 'GET', url = '' } = request
    const isWanted =
      request.hasAuthentication ||
      writes.includes(method.toUpperCase()) ||
      servicesWithSession.some((base) => isOnService(url, base))
    if (isWanted) request.headers.set('Authorization', header)
    return request
  },

  failure({ status, request }) {
    const header = Authentication().getHeader()
    if (status !== 401 || request.hasAuthentication === false || !header) return
    // Not when the token has been exchanged since.
    if ((request.headers.get('Authorization') ?? header) !== header) return
    const { isLoginRequired, logOut } = Authentication()
    if (request.isLoginRequired || isLoginRequired()) logOut(true, true)
  },
}
