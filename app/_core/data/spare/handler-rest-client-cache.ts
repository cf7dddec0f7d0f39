import type { HttpResponse } from '../../http/request'
import { onSessionEnd } from '../../session/session-lifetime'
import { createReadCache } from '../record-store/read-cache'
import type { RequestHook } from '../rest-client'

/** Creates a cache for responses, by URL. `clear` empties it. */
export const createAnswerCache = createReadCache<HttpResponse>

/** Makes the client of a small service cache its GET requests until the session ends. */
export function HandlerRestClientCache(
  base: { setRequestHook(hook: RequestHook): void },
  cache: ReturnType<typeof createAnswerCache>,
  { cacheMethods = ['get', 'getList'] } = {},
) {
  onSessionEnd(cache.clear)
  base.setRequestHook(({ operation, address }, ask) =>
    cacheMethods.includes(operation) ? cache.read(`${operation} ${address}`, {}, ask) : ask(),
  )
}
