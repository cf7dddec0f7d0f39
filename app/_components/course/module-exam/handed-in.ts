import type { ExamInstance } from '@/_core/data/records/exam'
import { announce } from '@/_core/kernel/events'
import type { Id } from '@/_core/kernel/ids'
import { userService } from '@/_core/session/session-lifetime'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** An attempt has its score, which may have opened steps. */
    'exam:evaluated': void
  }
}

type ReadAttempt = (id: Id) => Promise<ExamInstance>

/** The attempts that wait for their scores, also when no exam is on the screen. */
export const HandedIn = userService('HandedIn', () => {
  const waiting = new Map<Id, ReadAttempt>()

  /** Asks the service, unless the score has come already. */
  async function hasScore(id: Id) {
    const read = waiting.get(id)
    if (!read) return true
    // A phone may be without a network for a while.
    const attempt = await read(id).catch(() => undefined)
    if (attempt?.status !== 'FINISHED') return false
    // Of two who have asked at once, one tells of it.
    if (waiting.delete(id)) announce('exam:evaluated')
    return true
  }

  return {
    add: (id: Id, read: ReadAttempt) => void waiting.set(id, read),
    hasScore,
    /** Asks once for each. */
    lookForScores: () => waiting.forEach((_, id) => void hasScore(id)),
  }
})
