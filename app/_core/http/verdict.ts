import { HttpFailure, NonsenseFailure } from './request'

/**
 * The error statuses of temporary problems: an expired token (401), a timeout (408) and too many requests
 * (429).
 */
const passing = [401, 408, 429]

/**
 * Says what the failure of a request means. "missing": the requested data doesn't exist. "refused": the user
 * isn't allowed to have it. "failed": there was a temporary problem, so a retry may succeed.
 */
export function verdictOf(failure: unknown): 'missing' | 'refused' | 'failed' {
  if (!(failure instanceof HttpFailure) || failure instanceof NonsenseFailure) return 'failed'
  const { status = 0 } = failure
  if (status === 404 || status === 410) return 'missing'
  return status >= 400 && status < 500 && !passing.includes(status) ? 'refused' : 'failed'
}

/**
 * Turns a failed request into the result undefined if the data doesn't exist or the user isn't allowed to
 * have it. All other failures are thrown again. Use it as `request.catch(orNothing)`.
 */
export function orNothing(failure: unknown): undefined {
  if (verdictOf(failure) === 'failed') throw failure
}
