import { router } from './router'

let isTyped = false

/** Whether the user has typed anything on the current screen, which a reload would lose. */
export const hasUnsavedInput = () => isTyped

export function runWatchTyping() {
  document.addEventListener('input', () => (isTyped = true), true)
  router.transitionService.onSuccess({}, () => void (isTyped = false))
}
