import { currentSession } from '../session/session-lifetime'
import { HttpFailure, type HttpStep, type Request } from './request'

declare module './request' {
  interface RequestOptions {
    /**
     * A signal that aborts when the user's session ends. Retries of the request keep the signal of the first
     * attempt.
     */
    sessionEnd?: AbortSignal
  }
}

/**
 * Rejects responses that arrive after the session of their request has ended. Otherwise code that sends
 * several requests in a row could go on in the session of the next user. `sessionEnd` also stops retries.
 */
export const rejectLateResponses: HttpStep = {
  request(request) {
    if (request.headers.has('Authorization') && request.hasAuthentication !== false) {
      request.sessionEnd ??= currentSession().signal
    }
    return request
  },

  answer(answer) {
    rejectAfterSession(answer.request)
    return answer
  },

  // Treat failures from an ended session in the same way, because they have nothing to do with the next user.
  // A late 401, for example, doesn't mean that the next user's token has expired.
  failure: ({ request }) => rejectAfterSession(request),
}

function rejectAfterSession(request: Request) {
  if (!request.sessionEnd?.aborted) return
  throw new HttpFailure('The session has ended', request, undefined, undefined, true)
}
