import { currentSession } from '../session/session-lifetime'
import { HttpFailure, type HttpStep, type Request } from './request'

declare module './request' {
  interface RequestOptions {
    /** Tells when the user has left in whose name it was first sent. */
    sessionEnd?: AbortSignal
  }
}

/**
 * What a user has sent may still arrive, but once they have left, its answer reaches nobody and it is
 * not sent again. So no work of several requests goes on in the name of the next user.
 */
export const endOfSession: HttpStep = {
  request(request) {
    if (request.headers.has('Authorization') && request.hasAuthentication !== false) {
      request.sessionEnd ??= currentSession().signal
    }
    return request
  },

  answer(answer) {
    refuseLate(answer.request)
    return answer
  },

  // Nor does a refusal: it says nothing of the next user.
  failure: ({ request }) => refuseLate(request),
}

function refuseLate(request: Request) {
  if (!request.sessionEnd?.aborted) return
  throw new HttpFailure('The session has ended', request, undefined, undefined, true)
}
