import type { HttpStep, Request } from './request'

/** In milliseconds. */
export const patience = 30_000
/** For what the app can go on without. */
export const shortPatience = 5000

/**
 * Gives up an answer that does not come: some networks take a request and keep silent, and whoever
 * waits must hear of it. A file takes the time that it needs, as long as something of it moves.
 */
export const endOfPatience: HttpStep = {
  request(request) {
    const isFile = request.responseType === 'blob' || request.onUploadProgress
    if (isFile) giveUpInSilence(request)
    else request.timeout ||= patience
    return request
  },
}

function giveUpInSilence(request: Request) {
  const { signal, onUploadProgress, onDownloadProgress } = request
  const silence = new AbortController()
  const giveUp = () => silence.abort()
  // After the answer there is nothing left to give up.
  let alarm = setTimeout(giveUp, patience)
  const waitOn = () => {
    clearTimeout(alarm)
    alarm = setTimeout(giveUp, patience)
  }

  if (signal?.aborted) giveUp()
  signal?.addEventListener?.('abort', giveUp)
  request.signal = silence.signal
  // Unasked, it would make a browser ask the other host for leave first, which a plain download needs not.
  if (onUploadProgress) {
    request.onUploadProgress = (progress) => {
      waitOn()
      onUploadProgress(progress)
    }
  }
  request.onDownloadProgress = (progress) => {
    waitOn()
    onDownloadProgress?.(progress)
  }
}
