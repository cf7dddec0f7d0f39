import { ENVIRONMENT } from '../config/environment'
import { getInviteCode } from '../session/invite-code'
import { isOnService } from './address'
import type { HttpStep } from './request'
import { setHeader } from './set-header'

/** Sends the stored invitation code with every request to the authorization service. */
export const HttpProviderInterceptor: HttpStep = {
  request(request) {
    const code = getInviteCode()
    if (code && isOnService(request.url, ENVIRONMENT.api.authorizationV1)) {
      setHeader(request.headers, 'X-Orvn-Invite-Code', code)
    }
    return request
  },
}
