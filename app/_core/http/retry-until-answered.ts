import type { Lifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { classifyFailure, needsSignIn } from './classify-failure'
import { reportUnexpected } from './report-unexpected'

/**
 * The pauses between retries, in milliseconds. Each one is twice as long as the one before, up to
 * `longestPause`.
 */
const firstPause = 2000
const longestPause = 600_000

/**
 * Loads data that the app needs for as long as it runs, but can start without. Retries after each failure.
 * Returns undefined if the service has no such data or refuses it, or if the lifetime ends. Pass `answer` if
 * the first request has already been sent.
 */
export async function retryUntilAnswered<T>(
  ask: () => Promise<T>,
  lifetime: Lifetime,
  answer = ask(),
): Promise<T | undefined> {
  for (let wait = firstPause; ; wait = Math.min(2 * wait, longestPause)) {
    try {
      return await answer
    } catch (failure) {
      if (classifyFailure(failure) !== 'failed' || needsSignIn(failure)) return undefined
      reportUnexpected(failure)
    }
    await pause(wait)
    if (lifetime.isOver) return undefined
    answer = ask()
  }
}
