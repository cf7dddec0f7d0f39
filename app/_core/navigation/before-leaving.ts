import type { RawParams } from '@uirouter/core'
import { onScopeDispose } from 'vue'
import { Authentication } from '../session/authentication'
import { currentSession } from '../session/session-lifetime'
import { AppHistory } from './app-history'
import { router } from './router'

/**
 * Keeps the user on the screen that is being set up while `holds` is true, however they try to leave:
 * the address and the way back stay as they were, and `ask` hears where they wanted to go. The end of
 * the session, and its lock, ask nobody.
 */
export function beforeLeaving(
  holds: () => boolean,
  ask: (name: string, params: RawParams) => void,
) {
  const session = currentSession()

  const stop = router.transitionService.onBefore({}, async (change) => {
    if (change.ignored() || session.isOver || Authentication().isBlocked() || !holds()) return
    // First: the router answers a refusal by writing its own address over that of the history's entry.
    await AppHistory().stay()
    ask(change.to().name!, change.params())
    return false
  })
  onScopeDispose(() => stop())
}
