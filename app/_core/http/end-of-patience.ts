import type { Request } from './request'

/**
 * The time in milliseconds after which a request without a response is aborted, unless it sets its own
 * timeout.
 */
export const patience = 30_000
/** The maximum time in milliseconds that the app waits for data that it can do without. */
export const shortPatience = 5000

/**
 * The functions that restart the timeouts of all running uploads and downloads. When one file makes progress,
 * all of them are called: the browser transfers only a few files at once, and the others must not time out
 * while they wait.
 */
const fileAlarms = new Set<() => void>()

/**
 * Returns the request with a timeout, because in some networks a request never gets a response. Uploads and
 * downloads may take as long as they need: their timeout restarts whenever any file makes progress.
 */
export function withPatience(request: Request) {
  const { timeout = patience, signal, responseType } = request
  const { onUploadProgress, onDownloadProgress } = request
  const isFile = onUploadProgress || responseType === 'blob'
  const end = new AbortController()
  const giveUp = () => end.abort()
  let alarm = setTimeout(giveUp, timeout)
  function renew() {
    clearTimeout(alarm)
    alarm = setTimeout(giveUp, timeout)
  }
  if (isFile) fileAlarms.add(renew)
  const telling =
    <T>(tell?: (progress: T) => void) =>
    (progress: T) => {
      for (const renewOne of fileAlarms) renewOne()
      tell?.(progress)
    }

  if (signal?.aborted) giveUp()
  signal?.addEventListener('abort', giveUp)
  return {
    limited: {
      ...request,
      signal: end.signal,
      onUploadProgress: onUploadProgress && telling(onUploadProgress),
      onDownloadProgress: isFile ? telling(onDownloadProgress) : undefined,
    },
    /** Stops the timer. Call this when the request has ended. */
    stop() {
      fileAlarms.delete(renew)
      clearTimeout(alarm)
      signal?.removeEventListener('abort', giveUp)
    },
  }
}
