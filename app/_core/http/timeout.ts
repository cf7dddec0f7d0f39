import type { Request } from './request'

/** The default timeout of a request, in milliseconds. */
export const defaultTimeout = 30_000
/** The timeout for data that the app can do without, in milliseconds. */
export const shortTimeout = 5000

/**
 * Restarts the timeout of each file transfer. Browsers transfer only a few files at once, and a queued file
 * must not time out while another one makes progress.
 */
const fileAlarms = new Set<() => void>()

/**
 * Adds a timeout to a request, because some networks accept requests and never respond. A file may take as
 * long as it needs: its timeout restarts whenever any file makes progress.
 */
export function withTimeout(request: Request) {
  const { timeout = defaultTimeout, signal, responseType } = request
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
    /** Clears the timeout. Call this when the request has ended. */
    stop() {
      fileAlarms.delete(renew)
      clearTimeout(alarm)
      signal?.removeEventListener('abort', giveUp)
    },
  }
}
