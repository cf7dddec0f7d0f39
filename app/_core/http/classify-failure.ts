import { HttpFailure, InvalidResponseFailure } from './request'

/** Temporary errors: an expired token, a timeout and too many requests. */
const temporaryStatuses = [401, 408, 429]

/**
 * Interprets a failed request. "missing": the requested data doesn't exist. "refused": this user may not have
 * it. "failed": neither is known, so a retry may succeed, for example after a refresh of the token.
 */
export function classifyFailure(failure: unknown): 'missing' | 'refused' | 'failed' {
  if (!(failure instanceof HttpFailure) || failure instanceof InvalidResponseFailure)
    return 'failed'
  const { status = 0 } = failure
  if (status === 404 || status === 410) return 'missing'
  return status >= 400 && status < 500 && !temporaryStatuses.includes(status) ? 'refused' : 'failed'
}

/**
 * For code that can handle missing data: `.catch(ignoreMissing)` returns undefined if the data is missing or
 * refused, and rethrows all other failures.
 */
export function ignoreMissing(failure: unknown): undefined {
  if (classifyFailure(failure) === 'failed') throw failure
}
