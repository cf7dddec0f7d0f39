import type { HttpStep } from './request'

declare module 'axios' {
  interface AxiosRequestConfig {
    /** How often the request has been sent again. */
    retries?: number
  }
}

const limitOf = (hasRetry: boolean | number) =>
  typeof hasRetry === 'number' ? Math.min(Math.max(hasRetry, 1), 10) : 3

/** Sends a request again that asked for it: after 1000 ms, 1500 ms, 2000 ms and so on. */
export const retryRequests: HttpStep = {
  failure({ request, isCancelled }, client) {
    const { hasRetry, retries = 0 } = request
    if (hasRetry === undefined || hasRetry === false || isCancelled) return
    if (retries + 1 > limitOf(hasRetry)) return

    return new Promise((resolve) => {
      const again = () => resolve(client.request({ ...request, retries: retries + 1 }))
      setTimeout(again, 1000 + retries * 500)
    })
  },
}
