import type { Transition } from '@uirouter/core'
import { APP } from '../../config/app'

/** Without the key there is nothing to compare a code with. */
export function hasSharedKey(change: Transition) {
  if (!change.params().sharedKey) throw { redirectTo: APP.defaultState }
}
