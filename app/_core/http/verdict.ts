import { HttpFailure, NonsenseFailure } from './request'

/** They speak of the session or of the moment. */
const passing = [401, 408, 429]

/**
 * What a failed request says of what it asked for: there is no such thing, it is not for this user, or
 * nothing at all. The last may be tried again, after a refresh of the session too.
 */
export function verdictOf(failure: unknown): 'missing' | 'refused' | 'failed' {
  if (!(failure instanceof HttpFailure) || failure instanceof NonsenseFailure) return 'failed'
  const { status = 0 } = failure
  if (status === 404 || status === 410) return 'missing'
  return status >= 400 && status < 500 && !passing.includes(status) ? 'refused' : 'failed'
}

/** For the guard of a screen that has an answer to what is not there: gives nothing then. */
export function orNothing(failure: unknown): undefined {
  if (verdictOf(failure) === 'failed') throw failure
}
