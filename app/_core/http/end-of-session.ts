import { currentSession } from '../session/session-lifetime'
import { HttpFailure, type HttpStep, type Request } from './request'

declare module './request' {
  interface RequestOptions {
    /** Aborts when the session ends in which the request was first sent. */
    sessionEnd?: AbortSignal
  }
}

/**
 * Rejects responses that arrive after the session of their request has ended. Otherwise code that sends
 * several requests in a row could go on in the session of the next user. `sessionEnd` also stops retries.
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

  // Also replace failures: a late 401, for example, says nothing about the next user's token.
  failure: ({ request }) => refuseLate(request),
}

function refuseLate(request: Request) {
  if (!request.sessionEnd?.aborted) return
  throw new HttpFailure('The session has ended', request, undefined, undefined, true)
}
