import type { Answer } from '../../http/request'
import { onSessionEnd } from '../../session/session-lifetime'
import { createFinishedReads } from '../record-store/finished-reads'
import type { RequestHook } from '../rest-client'

/** Answers by their address; `forget` empties it. */
export const createAnswerCache = createFinishedReads<Answer>

/** Has a small service's client ask only once for the same thing, until the session ends. */
export function HandlerRestClientCache(
  base: { setRequestHook(hook: RequestHook): void },
  cache: ReturnType<typeof createAnswerCache>,
  { cacheMethods = ['get', 'getList'] } = {},
) {
  onSessionEnd(cache.forget)
  base.setRequestHook(({ operation, address }, ask) =>
    cacheMethods.includes(operation) ? cache.read(`${operation} ${address}`, {}, ask) : ask(),
  )
}
