import { asksBeforeLeaving } from './before-leaving'
import { router } from './router'

let isTyped = false

/**
 * Whether the user has typed anything on the current screen, or is in the middle of a programme. A reload
 * would lose that, or ask the user whether to leave.
 */
export const hasUnsavedInput = () => isTyped || asksBeforeLeaving()

export function runWatchTyping() {
  document.addEventListener('input', () => (isTyped = true), true)
  router.transitionService.onSuccess({}, () => void (isTyped = false))
}
