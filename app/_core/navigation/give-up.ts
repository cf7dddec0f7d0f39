import type { Transition } from '@uirouter/core'
import { router } from './router'

const waits = new WeakMap<Transition, (outcome: false) => void>()

/** For a step of a change that may wait long: the router itself would see it out. */
export const untilGivenUp =
  <Outcome>(step: (change: Transition) => Promise<Outcome>) =>
  (change: Transition) =>
    Promise.race([new Promise<false>((resolve) => waits.set(change, resolve)), step(change)])

/** Ends the change that an address has asked for, now that the browser has left that address. */
export function giveUpChange() {
  const change = router.globals.transition
  if (change?.originalTransition().options().source !== 'url') return
  change.abort()
  waits.get(change)?.(false)
}
