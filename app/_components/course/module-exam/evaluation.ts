import { OC_CO_Step } from '@/_core/data/cavora-v1'
import type { ExamInstance } from '@/_core/data/records/exam'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { router } from '@/_core/navigation/router'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** All in milliseconds. */
const betweenReads = 10_000
const beforeReload = 4000

/**
 * Waits until an attempt has its score. Then the classroom begins anew, with the steps that the score
 * has opened; `isFree` resolves when the learner is not reading something.
 */
export async function watchEvaluation(
  read: () => Promise<ExamInstance>,
  isFree: () => Promise<unknown>,
  life: Lifetime,
) {
  let isFinished = false
  while (!isFinished) {
    await pause(betweenReads)
    if (life.isOver) return
    // A phone may be without a network for a while.
    const attempt = await read().catch(() => undefined)
    isFinished = attempt?.status === 'FINISHED'
  }
  if (life.isOver) return
  FeedbackNotifications().success('FEEDBACK_EXAM_EVALUATED')
  await Promise.all([pause(beforeReload), isFree()])
  if (life.isOver) return
  OC_CO_Step.ejectAll()
  void router.stateService.reload('app.course.classroom')
}
