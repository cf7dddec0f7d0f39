import { router } from './router'

let isTyped = false

/** Whether something was typed since the open screen has opened: built anew, that would lose it. */
export const holdsTyping = () => isTyped

export function runWatchTyping() {
  document.addEventListener('input', () => (isTyped = true), true)
  router.transitionService.onSuccess({}, () => void (isTyped = false))
}
