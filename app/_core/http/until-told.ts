import type { Lifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { Authentication } from '../session/authentication'
import { HttpFailure } from './request'
import { verdictOf } from './verdict'

/**
 * The first and the longest pause between retries, in milliseconds. Each pause is twice as long as the
 * previous one.
 */
const firstPause = 2000
const longestPause = 600_000

/**
 * Loads data that the app needs but can start without. Repeats the request until it succeeds. Returns
 * undefined if the service doesn't have the data or refuses it, or if the lifetime ends. If the first request
 * was already sent, pass its promise as `answer`.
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

/**
 * Whether the request failed because it needs a signed-in user and there is none. Retries would fail as well.
 */
const isForMembers = (failure: unknown) =>
  failure instanceof HttpFailure && failure.status === 401 && !Authentication().getToken()
