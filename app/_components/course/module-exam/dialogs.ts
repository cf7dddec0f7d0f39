import { prefetch } from '@/_core/kernel/prefetch'
import type { LoadView } from '@/_core/navigation/router'
import { ModalService } from '@/_core/ui/modal-service'
import type { ExamRun } from './attempts'

const loadReview = () => import('./views/mex-review.modal.vue')
const loadFeedback = () => import('./views/mex-feedback.modal.vue')
prefetch(loadReview)
prefetch(loadFeedback)

/** Creates the dialogs that show an attempt's answers and the evaluator's feedback. */
export function createExamDialogs() {
  let closing: Promise<unknown> | undefined
  const opening = (view: LoadView) => (run: ExamRun) => {
    closing = ModalService().open({ view, data: run })
  }
  return {
    openModalReview: opening(loadReview),
    openModalFeedback: opening(loadFeedback),
    /**
     * Resolves once the dialog that was opened last is closed, or at once if none was opened. Rejects if the
     * dialog could not be shown.
     */
    whenClosed: async () => closing,
  }
}
