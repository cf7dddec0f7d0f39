import { pause } from '../kernel/pause'
import type { HttpStep } from './request'

declare module './request' {
  interface RequestOptions {
    /** How often the request has been sent again. */
    retries?: number
  }
}

const limitOf = (hasRetry: boolean | number) =>
  typeof hasRetry === 'number' ? Math.min(Math.max(hasRetry, 1), 10) : 3

/** Sends a request again that asked for it: after 1000 ms, 1500 ms, 2000 ms and so on. */
export const retryRequests: HttpStep = {
  failure(failure, client) {
    const { request, isCancelled } = failure
    const { hasRetry, retries = 0 } = request
    if (hasRetry === undefined || hasRetry === false || isCancelled) return
    if (retries + 1 > limitOf(hasRetry)) return

    return pause(1000 + retries * 500).then(() => {
      // Not in the name of the next user.
      if (request.sessionEnd?.aborted) throw failure
      return client.request({ ...request, retries: retries + 1 })
    })
  },
}
