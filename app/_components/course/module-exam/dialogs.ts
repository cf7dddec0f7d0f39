import { fetchLater } from '@/_core/kernel/fetch-later'
import type { LoadView } from '@/_core/navigation/router'
import { ModalService } from '@/_core/ui/modal-service'
import type { ExamRun } from './attempts'

const loadReview = () => import('./views/mex-review.modal.vue')
const loadFeedback = () => import('./views/mex-feedback.modal.vue')
fetchLater(loadReview)
fetchLater(loadFeedback)

/** What there is to read about an attempt, over the screen. */
export function createExamDialogs() {
  let closing: Promise<unknown> | undefined
  const opening = (view: LoadView) => (run: ExamRun) => {
    closing = ModalService().open({ view, data: run })
  }
  return {
    openModalReview: opening(loadReview),
    openModalFeedback: opening(loadFeedback),
    /** Resolves once the learner has read to the end. */
    whenClosed: async () => closing,
  }
}
