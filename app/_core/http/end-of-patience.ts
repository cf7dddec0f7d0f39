import type { Request } from './request'

/** In milliseconds. */
export const patience = 30_000
/** For what the app can go on without. */
export const shortPatience = 5000

/**
 * Gives up an answer that does not come: some networks take a request and keep silent, and whoever
 * waits must hear of it. A file takes the time that it needs, as long as something of it moves.
 */
export function withPatience(request: Request) {
  const { timeout = patience, signal, responseType } = request
  const { onUploadProgress, onDownloadProgress } = request
  const end = new AbortController()
  const giveUp = () => end.abort()
  let alarm = setTimeout(giveUp, timeout)
  const telling =
    <T>(tell?: (progress: T) => void) =>
    (progress: T) => {
      clearTimeout(alarm)
      alarm = setTimeout(giveUp, timeout)
      tell?.(progress)
    }

  if (signal?.aborted) giveUp()
  signal?.addEventListener('abort', giveUp)
  const isFile = onUploadProgress || responseType === 'blob'
  return {
    limited: {
      ...request,
      signal: end.signal,
      onUploadProgress: onUploadProgress && telling(onUploadProgress),
      onDownloadProgress: isFile ? telling(onDownloadProgress) : undefined,
    },
    /** The answer is there. */
    stop() {
      clearTimeout(alarm)
      signal?.removeEventListener('abort', giveUp)
    },
  }
}
