import type { Lifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { Authentication } from '../session/authentication'
import { HttpFailure } from './request'
import { verdictOf } from './verdict'

/** In milliseconds. Each pause is twice as long as the one before, up to the longest. */
const firstPause = 2000
const longestPause = 600_000

/**
 * For what the whole run needs, and goes on without until it comes: asks again after each failure. Gives
 * nothing when the service has none, or refuses it, or when the lifetime is over. `answer` is for who has
 * asked already.
 */
export async function untilTold<T>(
  ask: () => Promise<T>,
  lifetime: Lifetime,
  answer = ask(),
): Promise<T | undefined> {
  for (let wait = firstPause; ; wait = Math.min(2 * wait, longestPause)) {
    try {
      return await answer
    } catch (failure) {
      if (verdictOf(failure) !== 'failed' || isForMembers(failure)) return undefined
    }
    await pause(wait)
    if (lifetime.isOver) return undefined
    answer = ask()
  }
}

/** A visitor would be told the same for ever. */
const isForMembers = (failure: unknown) =>
  failure instanceof HttpFailure && failure.status === 401 && !Authentication().getToken()
