import type { HttpStep } from './request'

/** In milliseconds. */
const patience = 30_000

/**
 * Gives up what is asked for and does not come: some networks take a question and keep silent, and
 * whoever waits must hear of it. Files take the time that they need.
 */
export const endOfPatience: HttpStep = {
  request(request) {
    const isRead = request.method === 'get' && request.responseType !== 'blob'
    if (isRead) request.timeout ||= patience
    return request
  },
}
