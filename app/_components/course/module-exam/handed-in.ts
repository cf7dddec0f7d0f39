import { OC_CO_Step } from '@/_core/data/cavora-v1'
import type { ExamInstance } from '@/_core/data/records/exam'
import { announce } from '@/_core/kernel/events'
import type { Id } from '@/_core/kernel/ids'
import { userService } from '@/_core/session/session-lifetime'
import { isWaiting } from './attempts'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** An attempt has its score, which may have opened steps. */
    'exam:evaluated': void
  }
}

type ReadAttempt = (id: Id) => Promise<ExamInstance>

/** The attempts that the learner has handed in. They get their scores also when no exam is on the screen. */
export const HandedIn = userService('HandedIn', () => {
  const waiting = new Map<Id, ReadAttempt>()
  const finished = new Set<Id>()

  function note({ id, status }: ExamInstance, read: ReadAttempt) {
    if (isWaiting(status)) waiting.set(id, read)
    else waiting.delete(id)
    if (status !== 'FINISHED' || finished.has(id)) return
    finished.add(id)
    // They may have been read before the score was there.
    OC_CO_Step.ejectAll()
    announce('exam:evaluated')
  }

  async function isFinished(id: Id) {
    const read = waiting.get(id)
    // A phone may be without a network for a while.
    const attempt = await read?.(id).catch(() => undefined)
    if (attempt?.status === 'FINISHED') note(attempt, read!)
    return finished.has(id)
  }

  return {
    /** Takes note of how an attempt stands, and of the way to ask for it. */
    note,
    /** Asks the service, unless it is known. */
    isFinished,
    /** Asks once for each that has no score yet. */
    lookForScores: () => waiting.forEach((_, id) => void isFinished(id)),
  }
})
