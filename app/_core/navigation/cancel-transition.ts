import type { Transition } from '@uirouter/core'
import { router } from './router'

const cancelHandlers = new WeakMap<Transition, (outcome: false) => void>()

/**
 * Lets `cancelTransition` end a router hook that may take long. The router itself always waits for its
 * hooks.
 */
export const untilCancelled =
  <Outcome>(step: (change: Transition) => Promise<Outcome>) =>
  (change: Transition) =>
    Promise.race([
      new Promise<false>((resolve) => cancelHandlers.set(change, resolve)),
      step(change),
    ])

/** Aborts a transition that a URL change has started. Call this when the browser has left that URL. */
export function cancelTransition() {
  const change = router.globals.transition
  if (change?.originalTransition().options().source !== 'url') return
  change.abort()
  cancelHandlers.get(change)?.(false)
}
