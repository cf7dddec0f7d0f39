import { Connection } from '../device/connection'
import { HttpFailure, NonsenseFailure } from '../http/request'
import { Authentication } from '../session/authentication'
import type { SessionToken } from '../session/session-token'
import { AuthorizationService } from './authorization-service'

/** Exchanges the token of a session, if that is still there when the answer comes. */
export async function refreshSession({ authentication }: { authentication: SessionToken }) {
  const { getTokenRecord, postponeRefresh, refreshToken, logOut } = Authentication()
  if (!Connection().isOnline()) return postponeRefresh()

  const isOvertaken = () => getTokenRecord() !== authentication
  try {
    const refresh_token = authentication.refresh_token ?? ''
    const answer = await AuthorizationService().doRefreshSession(refresh_token)
    if (!isOvertaken()) refreshToken(answer)
  } catch (failure) {
    if (isOvertaken()) return
    // Without an answer, or with that of a hotel's log-in page, nobody has refused anything.
    const isAnswered = failure instanceof HttpFailure && failure.status
    if (isAnswered && !(failure instanceof NonsenseFailure)) logOut(true)
    else postponeRefresh()
  }
}
