import type { Answer } from '../../http/request'
import { onSessionEnd } from '../../session/session-lifetime'
import { createReadCache } from '../record-store/finished-reads'
import type { RequestHook } from '../rest-client'

/** Creates a cache for responses, by URL. `forget` clears it. */
export const createAnswerCache = createReadCache<Answer>

/** Makes the client of a small service cache its GET requests until the session ends. */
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
