import type { HttpStep } from './request'

/** In milliseconds. */
export const patience = 30_000

/**
 * Gives up an answer that does not come: some networks take a request and keep silent, and whoever
 * waits must hear of it. Files take the time that they need.
 */
export const endOfPatience: HttpStep = {
  request(request) {
    const isFile = request.responseType === 'blob' || request.onUploadProgress
    if (!isFile) request.timeout ||= patience
    return request
  },
}
