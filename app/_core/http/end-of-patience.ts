import type { Request } from './request'

/** In milliseconds. */
export const patience = 30_000
/** For what the app can go on without. */
export const shortPatience = 5000

/** Of all files on their way: a browser sends only a few at once, and the others wait for their turn. */
const fileAlarms = new Set<() => void>()

/**
 * Gives up an answer that does not come: some networks take a request and keep silent, and whoever
 * waits must hear of it. A file takes the time that it needs, as long as something of any file moves.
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
    /** The answer is there. */
    stop() {
      fileAlarms.delete(renew)
      clearTimeout(alarm)
      signal?.removeEventListener('abort', giveUp)
    },
  }
}
